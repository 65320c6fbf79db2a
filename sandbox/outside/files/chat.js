// The retailer's chat: a button that opens a panel.
{
  // Taken now, because `currentScript` is null by the time a message is sent.
  const { dataset } = document.currentScript;
  const createElement = (tag, style, ...content) => {
    const element = document.createElement(tag);
    element.style.cssText = style;
    // `append` turns strings into text nodes, so markup in a message appears as plain characters.
    element.append(...content);
    return element;
  };

  const start = () => {
    const log = createElement('div', 'flex:1;overflow:auto;padding:.75rem');
    log.setAttribute('role', 'log');
    const addMessage = (text, isMine) =>
      log.append(
        createElement(
          'p',
          `margin:.25rem 0;padding:.5rem .75rem;border-radius:8px;${isMine ? 'background:#e3efe6;margin-left:2rem' : 'background:#f1f2ef;margin-right:2rem'}`,
          text,
        ),
      );
    const input = createElement('input', 'width:100%;padding:.75rem;border:0;border-top:1px solid #ddd;font:inherit');
    input.setAttribute('aria-label', 'Your message');
    input.placeholder = 'Your message';
    const form = createElement('form', 'margin:0', input);
    const panel = createElement(
      'div',
      'display:flex;flex-direction:column;width:300px;height:360px;margin-bottom:.5rem;background:#fff;color:#1b1f1c;border:1px solid #ddd;border-radius:12px;overflow:hidden;box-shadow:0 4px 20px #0003',
      log,
      form,
    );
    panel.hidden = true;
    // The inline `display:flex` would override the `hidden` attribute, so both are set here and
    // switched together in the click handler.
    panel.style.display = 'none';
    const button = createElement(
      'button',
      'float:right;padding:.7rem 1.1rem;border:0;border-radius:2rem;background:#17457a;color:#fff;font:inherit;font-weight:600;cursor:pointer',
      'Chat',
    );
    button.type = 'button';
    button.setAttribute('aria-expanded', 'false');
    const widget = createElement(
      'aside',
      'position:fixed;right:1rem;bottom:1rem;z-index:0;font:15px/1.4 system-ui',
      panel,
      button,
    );
    widget.id = 'chat-widget';
    widget.setAttribute('aria-label', 'Chat');

    addMessage('Hello! How can we help you today?');
    button.addEventListener('click', () => {
      panel.hidden = !panel.hidden;
      panel.style.display = panel.hidden ? 'none' : 'flex';
      button.setAttribute('aria-expanded', String(!panel.hidden));
      // The closed chat must not cover buttons of the shop, such as the one for the checkout.
      widget.style.zIndex = panel.hidden ? 0 : 800;
      // Focus can only move to the input once the panel is displayed.
      if (!panel.hidden) input.focus();
    });
    form.addEventListener('submit', async (event) => {
      event.preventDefault();
      const text = input.value.trim();
      // Blank input is neither shown nor sent.
      if (!text) return;
      // The message appears and the input is emptied before the request, so the user can go on
      // typing while the reply is on its way.
      addMessage(text, true);
      input.value = '';
      const reply = await fetch(`${dataset.endpoint}/messages`, { method: 'POST', body: JSON.stringify({ text }) });
      addMessage((await reply.json()).text);
      // Scrolls after the reply was added, since the height grows with it.
      log.scrollTop = log.scrollHeight;
    });
    document.body.append(widget);
  };
  // The widget is appended to the body, which does not exist yet when the script runs in the head.
  if (document.body) start();
  else addEventListener('DOMContentLoaded', start);
}
