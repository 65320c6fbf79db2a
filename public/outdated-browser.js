// Notice for Internet Explorer 11. A separate file in ES5, because that browser can't parse the shop's modules.
function showOutdatedBrowserNotice() {
  // Only Internet Explorer 11 has both of these properties, so any other browser leaves here and
  // its page stays unchanged.
  if (!window.MSInputMethodContext || !document.documentMode) return;
  var notice = document.getElementById('browser-outdated');
  var link = function (name, address) {
    return '<a href="' + address + '" target="_blank" rel="noopener">' + name + '</a>';
  };
  notice.innerHTML =
    '<div class="notice-box">' +
    '<p><b>This site is not optimized for your current browser (Internet Explorer 11).</b></p>' +
    '<p>Please switch to one of the following browsers for a complete viewing experience:</p>' +
    '<p>' +
    link('Chrome', 'https://www.google.com/chrome/') +
    ' ' +
    link('Firefox', 'https://www.mozilla.org/firefox/new/') +
    ' ' +
    link('Edge', 'https://www.microsoft.com/edge/download') +
    '</p></div>';
  // Appended with a leading space, so that classes the element already has are kept.
  notice.className += ' show-browser-warning';
}
// Waits until the document is parsed, because the notice's element has to exist when it is looked
// up.
document.addEventListener('DOMContentLoaded', showOutdatedBrowserNotice);
