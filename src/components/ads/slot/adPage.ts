/** Ad sizes as the publisher tag accepts them, such as "fluid", [300, 250] or a list of sizes: [["fluid"], [300, 250]]. */
type AdSizes = string | number | readonly AdSizes[];

export type AdPageOptions = {
  adUnitId: string;
  adUnitSize: AdSizes;
  /** Key-value pairs that the ad server uses to choose an ad. */
  adUnitTargeting?: Record<string, unknown>;
  backgroundColor?: string;
};

const containerId = 'div-gpt-ad-network-ads';

/** Serializes a value for an inline script. Escapes `<`, because some values come from links and could contain `</script>`. */
const toScriptLiteral = (value: unknown): string =>
  JSON.stringify(value).replaceAll('<', '\\u003c');

/** Returns an HTML page with one ad of the Google Publisher Tag. The page posts the ad's events and size to the app. */
export const createAdPage = ({
  adUnitId,
  adUnitSize,
  adUnitTargeting = {},
  backgroundColor = '#f8f8f8',
}: AdPageOptions): string => `<!doctype html>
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
  function postToApp(message) {
    (window.ReactNativeWebView || { postMessage: function (text) { parent.postMessage(text, '*'); } })
      .postMessage(JSON.stringify(message));
  }
  function postSize() {
    var box = document.getElementById(slot.container);
    postToApp({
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
        postToApp(message);
        if (name === 'slotOnload') setTimeout(postSize, 0);
      });
    });
    googletag.pubads().collapseEmptyDivs();
    googletag.enableServices();
  });
})(${toScriptLiteral({ adUnitId, adUnitSize, targeting: adUnitTargeting, backgroundColor, container: containerId, events: adPageEvents })});
</script>
</head>
<body>
<div id="${containerId}"><script>
googletag.cmd.push(function () { googletag.display('${containerId}'); });
</script></div>
</body>
</html>`;

/** Events of the publisher tag that the page posts to the app. */
export const adPageEvents = [
  'impressionViewable',
  'slotOnload',
  'slotRenderEnded',
  'slotRequested',
  'slotResponseReceived',
  'slotVisibilityChanged',
] as const;
