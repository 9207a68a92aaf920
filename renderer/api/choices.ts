const CHOICE = /^on_|_(type|mode|view)$/;

/**
 * A record with numbers for its flags ("on_…") and choices ("…_type", "…_mode", "…_view"), which may come as text: no radio button would
 * stand for "1", and a round with its own rule would pass for one under the unified rule.
 */
export const withChoices = <Fields extends object>(record: Fields): Fields =>
  Object.fromEntries(
    Object.entries(record).map(([name, value]) => [name, CHOICE.test(name) && /^\d$/.test(value) ? Number(value) : value]),
  ) as Fields;
