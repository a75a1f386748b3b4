export interface ArticleAd {
  ad: true;
}

/** Inserts an ad after every `interval` articles, but not at the end. `maximum` limits the number of ads, unless it is 0. */
export function insertAdsForCategoryArticles<Article>(
  articles: readonly Article[],
  interval: number,
  maximum = 0,
): (Article | ArticleAd)[] {
  return articles.flatMap((article, index) => {
    const isAdDue = index > 0 && index % interval === 0;
    return isAdDue && (!maximum || index / interval <= maximum)
      ? [{ ad: true as const }, article]
      : [article];
  });
}

export interface BodyAd {
  type: 'ad';
}

/** Inserts an ad before every n-th heading of an article, but not at its start. */
export function insertAds<Node extends object>(
  nodes: readonly (Node | null)[],
  n: number,
  headingTags: readonly string[] = ['h2'],
): (Node | BodyAd | null)[] {
  let headingCount = 0;
  return nodes.flatMap((node, index): (Node | BodyAd | null)[] => {
    if (!node || !('tagName' in node) || !headingTags.some((tag) => tag === node.tagName))
      return [node];
    headingCount += 1;
    return index > 0 && headingCount % n === 0 ? [{ type: 'ad' }, node] : [node];
  });
}
