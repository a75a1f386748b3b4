/** Runs in an article's page. Posts how much of the article the member has seen, in percent. */
export const readDepthScript = `(function () {
  window.lastReadPercent = window.lastReadPercent || 0;
  window.addEventListener('scroll', function () {
    var article = document.getElementsByClassName('article-body')[0];
    if (!article) return;
    var box = article.getBoundingClientRect();
    if (box.top > 0) return;
    var percent = (100 * (window.innerHeight - box.top)) / (box.height - window.innerHeight);
    if (!(Math.abs(percent - window.lastReadPercent) > 5)) return;
    window.lastReadPercent = percent;
    window.ReactNativeWebView.postMessage(JSON.stringify({ scrollPercent: percent }));
  });
})();
true;`;

/** Percentages that are tracked. */
const marks = [25, 50, 75, 100] as const;
type ReadMark = (typeof marks)[number];

/** Returns a function that takes each message of the page, and returns the marks that the member has passed for the first time. */
export function createReadDepthTracker(): (message: string) => ReadMark[] {
  let remaining = [...marks];
  return (message) => {
    const { scrollPercent } = JSON.parse(message) as { scrollPercent?: number };
    const passed = remaining.filter((mark) => Number(scrollPercent) > mark);
    remaining = remaining.filter((mark) => !passed.includes(mark));
    return passed;
  };
}
