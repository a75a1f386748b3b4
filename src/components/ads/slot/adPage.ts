/** One size, or lists of them: "fluid", [300, 250], [["fluid"]]. */
type AdSizes = string | number | readonly AdSizes[];

export type AdPage = {
  adUnitId: string;
  adUnitSize: AdSizes;
  /** What the ad may be chosen by. */
  adUnitTargeting?: Record<string, unknown>;
  backgroundColor?: string;
};

const container = 'div-gpt-ad-network-ads';

/** As a script may hold it. Nothing in it can end the script: the values come from links, too. */
const asData = (value: unknown): string => JSON.stringify(value).replaceAll('<', '\\u003c');

/** A page with one ad of the publisher tag. It tells the app what becomes of it. */
export const adPage = ({
  adUnitId,
  adUnitSize,
  adUnitTargeting = {},
  backgroundColor = '#f8f8f8',
}: AdPage): string => `<!doctype html>
<html>
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=1, user-scalable=no">
<style>
html, body { height: 100%; margin: 0 }
body { display: flex; align-items: center; justify-content: center }
</style>
<script async src="https://securepubads.g.doubleclick.net/tag/js/gpt.js"></script>
<script>
var googletag = window.googletag || { cmd: [] };
function refreshAllSlots() {
  googletag.cmd.push(function () { googletag.pubads().refresh(); });
}
(function (slot) {
  document.documentElement.style.backgroundColor = slot.backgroundColor;
  function tell(message) {
    (window.ReactNativeWebView || { postMessage: function (text) { parent.postMessage(text, '*'); } })
      .postMessage(JSON.stringify(message));
  }
  function tellSize() {
    var box = document.getElementById(slot.container);
    tell({
      width: Math.max(box.scrollWidth, box.offsetWidth),
      height: Math.max(box.scrollHeight, box.offsetHeight)
    });
  }
  googletag.cmd.push(function () {
    var ad = googletag.defineSlot(slot.adUnitId, slot.adUnitSize, slot.container);
    Object.keys(slot.targeting).forEach(function (key) { ad.setTargeting(key, slot.targeting[key]); });
    ad.addService(googletag.pubads());
    googletag.pubads().enableSingleRequest();
    slot.events.forEach(function (name) {
      googletag.pubads().addEventListener(name, function (event) {
        var message = {};
        message[name] = Object.assign({}, event, { slot: undefined });
        tell(message);
        if (name === 'slotOnload') setTimeout(tellSize, 0);
      });
    });
    googletag.pubads().collapseEmptyDivs();
    googletag.enableServices();
  });
})(${asData({ adUnitId, adUnitSize, targeting: adUnitTargeting, backgroundColor, container, events: adPageEvents })});
</script>
</head>
<body>
<div id="${container}"><script>
googletag.cmd.push(function () { googletag.display('${container}'); });
</script></div>
</body>
</html>`;

/** What the page tells, besides the size of its ad. */
export const adPageEvents = [
  'impressionViewable',
  'slotOnload',
  'slotRenderEnded',
  'slotRequested',
  'slotResponseReceived',
  'slotVisibilityChanged',
] as const;
