// Hosted identity service: renders its forms in the shop and reports the results to the shop.
{
  // Read while the script loads; `currentScript` is null when the shop calls the service later.
  const { origin, searchParams } = new URL(document.currentScript.src);
  const STORAGE_KEY = 'identity-session';
  // Without a stored session the API gets an empty string, which is also what `logout` leaves
  // behind.
  const getSession = () => localStorage.getItem(STORAGE_KEY) ?? '';
  const storeSession = (value) => localStorage.setItem(STORAGE_KEY, value);

  // Adds the key and the stored session to each request. `fields` is spread last, so a `session`
  // in it replaces the stored one, which the password reset relies on. A session in the response
  // is kept for the following calls.
  const callApi = async (action, fields = {}) => {
    const body = JSON.stringify({ apikey: searchParams.get('apikey'), session: getSession(), ...fields });
    const response = await (await fetch(`${origin}/identity-service/${action}`, { method: 'POST', body })).json();
    if (response.session) storeSession(response.session);
    return response;
  };

  const EMAIL = { name: 'email', label: 'Email', type: 'email', autocomplete: 'email' };
  const PASSWORD = { name: 'password', label: 'New password', type: 'password', autocomplete: 'new-password' };
  const NAMES = [
    { name: 'first_name', label: 'First name', autocomplete: 'given-name' },
    { name: 'last_name', label: 'Last name', autocomplete: 'family-name' },
  ];
  const currentPasswordField = (name, label) => ({ name, label, type: 'password', autocomplete: 'current-password' });

  // Each screen's form is generated from its entry. `action` is the last part of the API path, the
  // field names become keys of the request, and `links` maps the name of another screen to the
  // text of the button that opens it. With `isFilled`, the form starts with the values of the
  // profile.
  const SCREENS = {
    'gigya-login-screen': {
      title: 'Sign in',
      action: 'login',
      fields: [{ ...EMAIL, autocomplete: 'username' }, currentPasswordField('password', 'Password')],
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
      fields: [currentPasswordField('current', 'Current password'), PASSWORD],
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
  // Where a screen set begins if the shop names no `startScreen`.
  const START_SCREENS = {
    'Design-RegistrationLogin': 'gigya-login-screen',
    'Design-ProfileUpdate': 'gigya-update-profile-screen',
  };
  /** Screens that stay open after a successful submit, until the shop closes them. */
  const PERSISTENT_SCREENS = ['gigya-change-password-screen', 'gigya-update-profile-screen'];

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

  const createElement = (tag, props = {}, ...children) => {
    const element = Object.assign(document.createElement(tag), props);
    element.append(...children);
    return element;
  };

  // At most one screen set is open at a time; undefined means none.
  let openScreenSet;
  // Does nothing when no screen set is open, so it may be called at any time. The variable is
  // cleared before `onHide` runs, so that handler can already open another set.
  const close = (reason) => {
    const { frame, options } = openScreenSet ?? {};
    openScreenSet = undefined;
    frame?.remove();
    if (frame) options.onHide?.({ reason });
  };

  // Replaces the content of the open frame, so moving between screens keeps the same dialog and
  // options. It needs `openScreenSet` to be set.
  const renderScreen = async (name) => {
    const { frame, options } = openScreenSet;
    const { title, action, fields, links = {}, isFilled } = SCREENS[name];
    const button = isFilled ? 'Save' : title;
    // The profile is fetched before anything is drawn, so a filled form appears only after the
    // reply.
    const profile = isFilled ? (await callApi('info')).profile : {};
    const error = createElement('p', { role: 'alert' });
    const inputs = fields.map(({ label, ...field }) =>
      createElement(
        'label',
        {},
        label,
        createElement('input', { required: true, value: profile?.[field.name] ?? '', ...field }),
      ),
    );
    const buttons = Object.entries(links).map(([next, label]) =>
      createElement('button', { type: 'button', textContent: label, onclick: () => renderScreen(next) }),
    );
    // A form inside a container of the shop is part of the page and gets no cancel button.
    if (!options.containerID)
      buttons.push(
        createElement('button', { type: 'button', textContent: 'Cancel', onclick: () => close('canceled') }),
      );
    const form = createElement(
      'form',
      {},
      createElement('h2', { textContent: title }),
      ...inputs,
      error,
      createElement('button', { type: 'submit', textContent: button }),
      ...buttons,
    );
    form.onsubmit = async (event) => {
      event.preventDefault();
      const values = Object.fromEntries(new FormData(form));
      // The token from the reset link takes the place of the stored session for this request.
      if (options.passwordResetToken) values.session = options.passwordResetToken;
      // The session and the error text are taken out, so the shop's handler does not receive them.
      const { session: _, errorMessage, ...response } = await callApi(action, values);
      error.textContent = errorMessage ?? '';
      // On success `onHide` is called before `onAfterSubmit`. After an error the form stays open
      // with the message.
      if (!response.errorCode && !PERSISTENT_SCREENS.includes(name)) close('finished');
      options.onAfterSubmit?.({ screen: name, response });
    };
    frame.replaceChildren(form);
    form.querySelector('input').focus();
  };

  const showScreenSet = (options) => {
    // A set that is still open is closed first, and its `onHide` hears 'canceled'.
    close('canceled');
    const container = document.getElementById(options.containerID);
    const frame = createElement(container ? 'div' : 'dialog', { className: 'identity', ariaLabel: 'Your account' });
    frame.addEventListener('cancel', (event) => {
      // Without this the browser would close the dialog itself, for example on Escape. Going
      // through `close` also removes the element and informs the shop.
      event.preventDefault();
      close('canceled');
    });
    (container ?? document.body).append(frame);
    // `showModal` throws for an element outside the document, so it comes after `append`.
    if (!container) frame.showModal();
    // Has to be set before `renderScreen`, which reads it immediately.
    openScreenSet = { frame, options };
    renderScreen(options.startScreen ?? START_SCREENS[options.screenSet]);
  };

  window.gigya = {
    accounts: {
      showScreenSet,
      hideScreenSet: () => close('finished'),
      getAccountInfo: ({ callback }) => callApi('info').then(callback),
      logout: ({ callback }) =>
        callApi('logout').then((response) => {
          // Cleared after the reply, because the request itself still needs the session.
          storeSession('');
          callback(response);
        }),
    },
  };
}
