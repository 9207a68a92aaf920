import { computed, watch, type Ref } from 'vue';

export type InlineValue = string | number;
export type InlineForm = Record<string, unknown>;

/** Fields that depend on each other, by their names in the form. */
export type InlineFieldSchema = Record<string, InlineField>;

export interface InlineField {
  name: string;
  /** HTML, below the field. */
  tip?: string;
  options: InlineOption[];
  /** What other fields leave to choose: while the named field has `value`, only the options in `support`, or none and `default`. */
  interlock_field?: Record<string, { value: unknown; support: InlineValue[]; default?: InlineValue }[]>;
  /** What a choice sets in other fields. */
  linkage_field?: { value: unknown; field: string; default: unknown }[];
  /** Only the chosen option's tip shows. */
  options_tip?: boolean | 0 | 1;
}

export interface InlineOption {
  name: string;
  value: InlineValue;
  /** HTML, below the field. */
  tip?: string;
  /** The page has more to show beside this option once it is chosen. */
  on_custom?: boolean | 0 | 1;
}

export interface InlineFieldProps {
  data?: InlineFieldSchema;
  field?: string;
  disabled?: boolean;
}

/** The part that all three kinds of field share. `keep` brings the form's value in line with what is still offered. */
export function useInlineField(
  props: Readonly<InlineFieldProps>,
  form: Ref<InlineForm>,
  keep: (current: unknown, offered: InlineValue[], fallback: InlineValue | undefined) => unknown,
) {
  const name = computed(() => props.field ?? '');
  const schema = computed(() => props.data?.[name.value]);
  const offer = computed(() => (schema.value ? offerOptions(schema.value, form.value) : { options: [], fallback: undefined }));

  watch(
    offer,
    ({ options, fallback }) => {
      if (!schema.value?.interlock_field) return;
      const offered = options.map(({ value }) => value);
      form.value[name.value] = keep(form.value[name.value], offered, fallback);
    },
    { immediate: true },
  );

  return {
    name,
    schema,
    optionsData: computed(() => offer.value.options),
    changeValue(reported: unknown) {
      for (const { value, field, default: consequence } of schema.value?.linkage_field ?? []) {
        if (isSame(value, reported)) form.value[field] = consequence;
      }
    },
  };
}

/** A single choice that is no longer offered gives way to the first one that is. */
export const keepOffered = (current: unknown, offered: InlineValue[], fallback: InlineValue | undefined) =>
  offered.some((value) => isSame(value, current)) ? current : (offered[0] ?? fallback);

function offerOptions({ options, interlock_field = {} }: InlineField, form: InlineForm) {
  let offered = options;
  let fallback = options[0]?.value as InlineValue | undefined;
  for (const [other, rules] of Object.entries(interlock_field)) {
    for (const { value, support, default: without } of rules) {
      if (!isSame(value, form[other])) continue;
      if (!support.length) fallback = without;
      offered = offered.filter((option) => support.includes(option.value));
    }
  }
  return { options: offered, fallback };
}

/** Values come as numbers or as text. */
const isSame = (a: unknown, b: unknown) => a == b;
