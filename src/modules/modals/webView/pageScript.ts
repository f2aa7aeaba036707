import { RNEvents } from './constants';

export const measureBody = 'checkPageHeight(document.body);';

/** Lays the page out at the width of the box and makes it tell its height. It runs in web views of any age. */
export const pageScript = (width: number, lastStep = measureBody) => `
var viewport = document.createElement('meta');
viewport.name = 'viewport';
viewport.content = 'width=${Math.round(width)}, initial-scale=1.0';
document.head.appendChild(viewport);
var noMargin = document.createElement('style');
noMargin.textContent = 'body { margin: 0; padding: 0; display: flow-root; }';
document.head.appendChild(noMargin);

var highest = 0;
function sendHeight(height, source) {
  window.ReactNativeWebView.postMessage(JSON.stringify({ topic: '${RNEvents.autoHeight}', height: height, source: source }));
}
function findHighestNode(nodes) {
  for (var index = nodes.length - 1; index >= 0; index--) {
    var node = nodes[index];
    if (node.nodeName === 'IMG') {
      highest = Math.max(highest, node.getBoundingClientRect().height);
    } else if (node.scrollHeight && node.clientHeight) {
      highest = Math.max(highest, node.scrollHeight, node.clientHeight);
      findHighestNode(node.childNodes);
    }
  }
}
function checkPageHeight(element) {
  var target = element || document.body;
  if (window.ResizeObserver) {
    new ResizeObserver(function () { sendHeight(target.clientHeight, 'resize observer'); }).observe(target);
  } else {
    findHighestNode(document.querySelectorAll('*'));
    sendHeight(highest, 'non-resize');
  }
}
${lastStep}`;
