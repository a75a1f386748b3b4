/** As they were written. The service's times sort as texts. */
export const inOrder = <Written extends { created_at: string }>(
  records: readonly Written[],
): Written[] =>
  [...records].sort((a, b) =>
    a.created_at === b.created_at ? 0 : a.created_at < b.created_at ? -1 : 1,
  );
