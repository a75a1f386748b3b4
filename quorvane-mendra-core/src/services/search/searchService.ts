import type { liteClient as createClient, LiteClient } from 'algoliasearch/lite';

/** Loads the search SDK on first use, because most members never search. `options` can set another server. */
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

/** Returns suggested queries, whatever the member has typed. If the request fails, resolves with the error. */
export async function fetchAlgoliaSuggestions(
  indexPrefix: string,
  applicationId: string,
  searchKey: string,
): Promise<unknown> {
  return search(`${indexPrefix}_queries`, '', applicationId, searchKey);
}

/**
 * Returns search results. If the search fails, resolves with the error instead of rejecting. `indexSuffix` selects the
 * kind of content. The default, "_social", contains group posts.
 */
export async function searchThroughAlgolia(
  query: string,
  indexPrefix: string,
  applicationId: string,
  searchKey: string,
  indexSuffix = '',
): Promise<unknown> {
  return search(`${indexPrefix}${indexSuffix || '_social'}`, query, applicationId, searchKey);
}
