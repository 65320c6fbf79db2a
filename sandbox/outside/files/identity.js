// Hosted identity service: renders its forms in the shop and reports the results to the shop.
{
  const { origin, searchParams } = new URL(document.currentScript.src);
  const KEPT = 'identity-session';
  const session = () => localStorage.getItem(KEPT) ?? '';
  const keep = (value) => localStorage.setItem(KEPT, value);

  const ask = async (action, fields = {}) => {
    const body = JSON.stringify({ apikey: searchParams.get('apikey'), session: session(), ...fields });
    const answer = await (await fetch(`${origin}/identity-service/${action}`, { method: 'POST', body })).json();
    if (answer.session) keep(answer.session);
    return answer;
  };

  const EMAIL = { name: 'email', label: 'Email', type: 'email', autocomplete: 'email' };
  const PASSWORD = { name: 'password', label: 'New password', type: 'password', autocomplete: 'new-password' };
  const NAMES = [
    { name: 'first_name', label: 'First name', autocomplete: 'given-name' },
    { name: 'last_name', label: 'Last name', autocomplete: 'family-name' },
  ];
  const current = (name, label) => ({ name, label, type: 'password', autocomplete: 'current-password' });

  const SCREENS = {
    'gigya-login-screen': {
      title: 'Sign in',
      action: 'login',
      fields: [{ ...EMAIL, autocomplete: 'username' }, current('password', 'Password')],
      links: { 'gigya-forgot-password-screen': 'Forgot your password?', 'gigya-register-screen': 'Create an account' },
    },
    'gigya-register-screen': {
      title: 'Create an account',
      action: 'register',
      fields: [...NAMES, EMAIL, { ...PASSWORD, label: 'Password' }],
      links: { 'gigya-login-screen': 'I have an account' },
    },
    'gigya-forgot-password-screen': { title: 'Forgot your password?', action: 'forgot', fields: [EMAIL] },
    'gigya-reset-password-screen': { title: 'Choose a new password', action: 'reset', fields: [PASSWORD] },
    'gigya-change-password-screen': {
      title: 'Change your password',
      action: 'change',
      fields: [current('current', 'Current password'), PASSWORD],
    },
    'gigya-update-profile-screen': {
      title: 'Your profile',
      action: 'update',
      fields: [...NAMES, EMAIL],
      isFilled: true,
    },
    'update-delivery-address': {
      title: 'Your address',
      action: 'address',
      fields: [
        { name: 'address1', label: 'Street', autocomplete: 'address-line1' },
        { name: 'city', label: 'City', autocomplete: 'address-level2' },
        { name: 'province', label: 'State', autocomplete: 'address-level1' },
        { name: 'postal_code', label: 'Zip code', autocomplete: 'postal-code' },
      ],
      isFilled: true,
    },
  };
  const FIRST = {
    'Design-RegistrationLogin': 'gigya-login-screen',
    'Design-ProfileUpdate': 'gigya-update-profile-screen',
  };
  /** Screens that stay open after a successful submit, until the shop closes them. */
  const STAY = ['gigya-change-password-screen', 'gigya-update-profile-screen'];

  const style = document.createElement('style');
  style.textContent = `
    .identity { box-sizing: border-box; width: min(100%, 26rem); padding: 1.5rem; border: 0; border-radius: 12px; background: #fff; color: #1b1f1c; }
    .identity::backdrop { background: rgb(15 30 45 / 55%); }
    .identity form { display: grid; gap: 1rem; }
    .identity h2 { margin: 0; font-size: 1.4rem; }
    .identity label { display: grid; gap: .25rem; font-weight: 600; }
    .identity input { padding: .7rem; font: inherit; border: 1px solid #7d867f; border-radius: 8px; }
    .identity button { min-height: 44px; font: inherit; font-weight: 600; color: #17457a; background: none; border: 0; cursor: pointer; }
    .identity button[type=submit] { color: #fff; background: #17457a; border-radius: 8px; }
    .identity [role=alert] { margin: 0; color: #8c1d18; }`;
  document.head.append(style);

  const make = (tag, props = {}, ...children) => {
    const element = Object.assign(document.createElement(tag), props);
    element.append(...children);
    return element;
  };

  let shown;
  const close = (reason) => {
    const { frame, options } = shown ?? {};
    shown = undefined;
    frame?.remove();
    if (frame) options.onHide?.({ reason });
  };

  const draw = async (name) => {
    const { frame, options } = shown;
    const { title, action, fields, links = {}, isFilled } = SCREENS[name];
    const button = isFilled ? 'Save' : title;
    const profile = isFilled ? (await ask('info')).profile : {};
    const error = make('p', { role: 'alert' });
    const inputs = fields.map(({ label, ...field }) =>
      make('label', {}, label, make('input', { required: true, value: profile?.[field.name] ?? '', ...field })),
    );
    const buttons = Object.entries(links).map(([next, label]) =>
      make('button', { type: 'button', textContent: label, onclick: () => draw(next) }),
    );
    if (!options.containerID)
      buttons.push(make('button', { type: 'button', textContent: 'Cancel', onclick: () => close('canceled') }));
    const form = make(
      'form',
      {},
      make('h2', { textContent: title }),
      ...inputs,
      error,
      make('button', { type: 'submit', textContent: button }),
      ...buttons,
    );
    form.onsubmit = async (event) => {
      event.preventDefault();
      const typed = Object.fromEntries(new FormData(form));
      if (options.passwordResetToken) typed.session = options.passwordResetToken;
      const { session: _, errorMessage, ...response } = await ask(action, typed);
      error.textContent = errorMessage ?? '';
      if (!response.errorCode && !STAY.includes(name)) close('finished');
      options.onAfterSubmit?.({ screen: name, response });
    };
    frame.replaceChildren(form);
    form.querySelector('input').focus();
  };

  const showScreenSet = (options) => {
    close('canceled');
    const container = document.getElementById(options.containerID);
    const frame = make(container ? 'div' : 'dialog', { className: 'identity', ariaLabel: 'Your account' });
    frame.addEventListener('cancel', (event) => {
      event.preventDefault();
      close('canceled');
    });
    (container ?? document.body).append(frame);
    if (!container) frame.showModal();
    shown = { frame, options };
    draw(options.startScreen ?? FIRST[options.screenSet]);
  };

  window.gigya = {
    accounts: {
      showScreenSet,
      hideScreenSet: () => close('finished'),
      getAccountInfo: ({ callback }) => ask('info').then(callback),
      logout: ({ callback }) =>
        ask('logout').then((answer) => {
          keep('');
          callback(answer);
        }),
    },
  };
}
