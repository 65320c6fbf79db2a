// Bot check: a checkbox whose token is sent with the next request.
{
  const TOKEN_LIFETIME = 120_000;
  // `currentScript` is only set while the script itself runs, so the origin is read here and not
  // inside `render`.
  const { origin, searchParams } = new URL(document.currentScript.src);
  const checkboxes = new Set();

  const render = async (id, { s: signature }) => {
    const element = document.getElementById(id);
    if (!element || !signature) throw new Error('The bot check needs an element and a signature.');
    // The element's `data-` attribute holds the name of a global function, looked up at each call;
    // a missing one is skipped.
    const callHandler = (name, ...values) => window[element.getAttribute(`data-${name}`)]?.(...values);
    const fetchToken = async () => {
      const reply = await fetch(`${origin}/botCheck/tokens`, { method: 'POST', body: JSON.stringify({ signature }) });
      return (await reply.json()).token;
    };
    // Requested in advance, so that the callback can run immediately.
    let token = await fetchToken();
    const label = document.createElement('label');
    label.style.cssText =
      'display:inline-flex;gap:.75rem;align-items:center;padding:1rem;border:1px solid #c9cfca;border-radius:8px;background:#fafbf9';
    const checkbox = document.createElement('input');
    checkbox.type = 'checkbox';
    // Prevents unchecking. A disabled checkbox would lose the keyboard focus.
    checkbox.addEventListener('click', (event) => {
      // By the time of the click event the box has already toggled, so unchecked here means it was
      // checked before.
      if (!checkbox.checked) event.preventDefault();
    });
    checkbox.addEventListener('change', async () => {
      callHandler('callback', token);
      setTimeout(() => {
        // A box that `reset` has unticked does not report an expiry.
        if (!checkboxes.has(checkbox) || !checkbox.checked) return;
        checkbox.checked = false;
        callHandler('expired-callback');
      }, TOKEN_LIFETIME);
      // The used token is replaced for the next tick.
      token = await fetchToken();
    });
    checkboxes.add(checkbox);
    label.append(checkbox, "I'm not a robot");
    element.replaceChildren(label);
  };
  const reset = () => {
    // Setting `checked` from code fires no change event, so the callbacks stay silent.
    for (const checkbox of checkboxes) checkbox.checked = false;
  };

  window.grecaptcha = { enterprise: { render, reset } };
  window[searchParams.get('onload')]?.();
}
