import { RNEvents } from './constants';

/**
 * JavaScript that sends the height of the whole page to the modal. `createPageScript` defines the function
 * `checkPageHeight` in the page.
 */
export const measurePageScript = 'checkPageHeight(document.body);';

/**
 * Creates the JavaScript that runs in the page of the modal:
 *
 * 1. Fit the page to the width of the modal. With `flow-root`, the height of the body includes its content's margins.
 * 2. Define `checkPageHeight`, which sends the height of an element to the modal each time the height changes.
 * 3. Run `measuringScript`, which calls `checkPageHeight`.
 *
 * The script uses old JavaScript syntax, because some phones have an old web view.
 */
export const createPageScript = (width: number, measuringScript = measurePageScript) => `
var viewport = document.createElement('meta');
viewport.name = 'viewport';
viewport.content = 'width=${Math.round(width)}, initial-scale=1.0';
document.head.appendChild(viewport);
var noMarginStyle = document.createElement('style');
noMarginStyle.textContent = 'body { margin: 0; padding: 0; display: flow-root; }';
document.head.appendChild(noMarginStyle);

var greatestSentHeight = 0;
function sendHeight(height, measuringMethod) {
  window.ReactNativeWebView.postMessage(JSON.stringify({ topic: '${RNEvents.autoHeight}', height: height, source: measuringMethod }));
}
function getHighestNodeHeight(nodes) {
  var maxHeight = 0;
  for (var index = 0; index < nodes.length; index++) {
    var node = nodes[index];
    var hasHeight = node.scrollHeight && node.clientHeight;
    if (node.nodeName === 'IMG') {
      maxHeight = Math.max(maxHeight, node.getBoundingClientRect().height);
    } else if (hasHeight) {
      maxHeight = Math.max(maxHeight, node.scrollHeight, node.clientHeight, getHighestNodeHeight(node.childNodes));
    }
  }
  return maxHeight;
}
function checkPageHeight(element) {
  if (window.ResizeObserver) {
    var target = element || document.body;
    new ResizeObserver(function () { sendHeight(target.clientHeight, 'resize observer'); }).observe(target);
    return;
  }
  /* Old web views have no ResizeObserver, so each call sends one height. This height never decreases. */
  var currentHeight = getHighestNodeHeight(document.querySelectorAll('*'));
  greatestSentHeight = Math.max(greatestSentHeight, currentHeight);
  sendHeight(greatestSentHeight, 'non-resize');
}
${measuringScript}`;
