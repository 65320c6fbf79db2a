// Bot check: a checkbox whose token is sent with the next request.
{
  const LAPSES_AFTER = 120_000;
  const { origin, searchParams } = new URL(document.currentScript.src);
  const boxes = new Set();

  const render = async (id, { s: signature }) => {
    const element = document.getElementById(id);
    if (!element || !signature) throw new Error('The bot check needs an element and a signature.');
    const call = (name, ...values) => window[element.getAttribute(`data-${name}`)]?.(...values);
    const askForToken = async () => {
      const reply = await fetch(`${origin}/botCheck/tokens`, { method: 'POST', body: JSON.stringify({ signature }) });
      return (await reply.json()).token;
    };
    // Requested in advance, so that the callback can run immediately.
    let token = await askForToken();
    const label = document.createElement('label');
    label.style.cssText =
      'display:inline-flex;gap:.75rem;align-items:center;padding:1rem;border:1px solid #c9cfca;border-radius:8px;background:#fafbf9';
    const box = document.createElement('input');
    box.type = 'checkbox';
    // Prevents unchecking. A disabled checkbox would lose the keyboard focus.
    box.addEventListener('click', (event) => {
      if (!box.checked) event.preventDefault();
    });
    box.addEventListener('change', async () => {
      call('callback', token);
      setTimeout(() => {
        if (!boxes.has(box) || !box.checked) return;
        box.checked = false;
        call('expired-callback');
      }, LAPSES_AFTER);
      token = await askForToken();
    });
    boxes.add(box);
    label.append(box, "I'm not a robot");
    element.replaceChildren(label);
  };
  const reset = () => {
    for (const box of boxes) box.checked = false;
  };

  window.grecaptcha = { enterprise: { render, reset } };
  window[searchParams.get('onload')]?.();
}
