// A list of disease types can contain an entry that is not an option, but a note to show with the list.
const noteCodes = ['mstypeNote', 'diseaseTypeNote'];

const isNote = (entry: { code: string }): boolean => noteCodes.includes(entry.code);

export const extractDiseaseTypes = <Option extends { code: string }>(
  options?: readonly Option[] | null,
): Option[] | undefined => options?.filter((entry) => !isNote(entry));

export const extractDiseaseTypeNote = <Option extends { code: string }>(
  options: readonly Option[],
): Option | null => options.find(isNote) ?? null;
