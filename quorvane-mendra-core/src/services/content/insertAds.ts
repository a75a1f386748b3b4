export interface ArticleAd {
  ad: true;
}

/** Puts an ad after every `interval` articles, but never at the end. */
export function insertAdsForCategoryArticles<Article>(
  articles: readonly Article[],
  interval: number,
  maximum = 0,
): (Article | ArticleAd)[] {
  return articles.flatMap((article, index) => {
    const due = index > 0 && index % interval === 0;
    return due && (!maximum || index / interval <= maximum)
      ? [{ ad: true as const }, article]
      : [article];
  });
}

export interface BodyAd {
  type: 'ad';
}

/** Puts an ad before every n-th heading of an article, but never at its very start. */
export function insertAds<Node extends object>(
  nodes: readonly (Node | null)[],
  n: number,
  headingTags: readonly string[] = ['h2'],
): (Node | BodyAd | null)[] {
  let headings = 0;
  return nodes.flatMap((node, index): (Node | BodyAd | null)[] => {
    if (!node || !('tagName' in node) || !headingTags.some((tag) => tag === node.tagName))
      return [node];
    headings += 1;
    return index > 0 && headings % n === 0 ? [{ type: 'ad' }, node] : [node];
  });
}
