/** One value of a form and the control that edits it. */
export type SettingControl<Form extends object> = {
  /** Where the value lies in the form. Dots lead into objects: "style.size". */
  path: string;
  /** Words before and after the control: "最低分", "%". */
  before?: string;
  after?: string;
  /** The value must not be empty: what to say when it is. */
  required?: string;
  disabled?: boolean;
  width?: string;
  placeholder?: string;
} & (
  | { control: 'radio' | 'select' | 'checks'; options: SettingOption[] | ((form: Form) => SettingOption[]) }
  /** 1 on, 0 off. */
  | { control: 'switch' }
  | { control: 'number'; range?: [min: number, max: number]; precision?: number }
  | { control: 'text' | 'textarea' }
);

export interface SettingOption {
  value: string | number;
  label: string;
  disabled?: boolean;
}

type SettingLines<Form> = string | string[] | ((form: Form) => string[]);

export type SettingRow<Form extends object> = {
  label: string;
  /** Explanations above and below the control. */
  intro?: SettingLines<Form>;
  hint?: SettingLines<Form>;
  /** When the row is there. A hidden value stays as it is. */
  shown?: (form: Form) => boolean;
} & (SettingControl<Form> | { parts: SettingControl<Form>[] });

type Node = Record<string, unknown>;

export const readPath = (form: object, path: string): unknown =>
  path.split('.').reduce<unknown>((node, name) => (node as Node | undefined)?.[name], form);

export function writePath(form: object, path: string, value: unknown): void {
  const names = path.split('.');
  const last = names.pop()!;
  const node = names.reduce((node, name) => (node[name] ??= {}) as Node, form as Node);
  node[last] = value;
}
