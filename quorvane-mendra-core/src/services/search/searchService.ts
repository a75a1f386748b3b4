import type { liteClient as createClient, LiteClient } from 'algoliasearch/lite';

/**
 * Most who use this package never search, so the client loads when it is first asked for.
 * `options` may name another host than the service's own.
 */
export async function getSearchClient(
  applicationId: string,
  searchKey: string,
  options?: Parameters<typeof createClient>[2],
): Promise<LiteClient> {
  const { liteClient } = await import('algoliasearch/lite');
  return liteClient(applicationId, searchKey, options);
}

async function search(
  indexName: string,
  query: string,
  applicationId: string,
  searchKey: string,
): Promise<unknown> {
  const client = await getSearchClient(applicationId, searchKey);
  try {
    const { results } = await client.searchForHits({ requests: [{ indexName, query }] });
    return results[0];
  } catch (error) {
    console.error('Error: ', error);
    return error;
  }
}

/** Answers the failure itself when the search fails. */
export async function fetchAlgoliaSuggestions(
  indexPrefix: string,
  applicationId: string,
  searchKey: string,
): Promise<unknown> {
  return search(`${indexPrefix}_queries`, '', applicationId, searchKey);
}

/** Answers the failure itself when the search fails. */
export async function searchThroughAlgolia(
  query: string,
  indexPrefix: string,
  applicationId: string,
  searchKey: string,
  indexSuffix = '',
): Promise<unknown> {
  return search(`${indexPrefix}${indexSuffix || '_social'}`, query, applicationId, searchKey);
}
