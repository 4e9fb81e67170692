/** Formatters are slow to make and quick to use, and lists write numbers in every row: each locale's is made once. */
function oncePerLocale<T>(create: (localeTag: string) => T): (localeTag: string) => T {
  const made = new Map<string, T>();
  return (localeTag) => {
    const known = made.get(localeTag);
    if (known !== undefined) return known;
    const format = create(localeTag);
    made.set(localeTag, format);
    return format;
  };
}

/** How the app writes numbers in the locale of a BCP 47 tag. */
export const getNumberFormat = oncePerLocale((localeTag) => {
  if (localeTag.startsWith('ar')) return new Intl.NumberFormat('en-US'); // the Arabic texts use Western digits
  if (localeTag.startsWith('ru')) return new Intl.NumberFormat(localeTag, { useGrouping: 'min2' }); // 9999, but 10 000
  return new Intl.NumberFormat(localeTag);
});

export const getDecimalSeparator = oncePerLocale((localeTag) => {
  const parts = getNumberFormat(localeTag).formatToParts(1.1);
  return parts.find(({ type }) => type === 'decimal')?.value ?? '.';
});

/** Stands between facts that are counted up without a word, as in "gold, rare, on loan". */
export function getSeparator(localeTag: string): string {
  if (/^(ja|zh)/.test(localeTag)) return '、';
  return localeTag.startsWith('ar') ? '، ' : ', ';
}

/** Joins what can take each other's place, as in "gold or silver". */
export const getChoiceFormat = oncePerLocale((localeTag) => new Intl.ListFormat(localeTag, { type: 'disjunction' }));

export const getPluralRules = oncePerLocale((localeTag) => new Intl.PluralRules(localeTag));
