/*
 * Serves the header and footer as HTML fragments for another page to take in. Each one is a
 * template element that starts with the shared style, followed by its own markup. The style uses
 * `:host` and the menu script searches shadow roots, so the fragments only work when the receiving
 * page attaches them as shadow DOM. Links are built from the two base URLs when the routes are
 * registered, so these must be final by then.
 */
import { html, raw } from 'hono/html';
import type { OutsideRouteModule } from './index';
import type { Markup } from './page';

/**
 * `raw` keeps the CSS as it is, whereas `html` would escape the quotes and ">" of a plain string.
 * Inside a shadow root these rules do not reach the rest of the page, so short class names cannot
 * clash with it.
 */
const STYLE = raw(`<style>
  :host { display: block; color: #1b2a38; font-weight: 500; }
  a, button { color: inherit; font: inherit; text-decoration: none; }
  a:hover { color: #17457a; text-decoration: underline; }
  :is(a, button, input):focus-visible { outline: 3px solid #f0a500; outline-offset: 2px; }
  .logo { color: #17457a; font: italic 700 1.5rem Georgia, serif; }
  .bar { box-sizing: border-box; display: flex; flex-wrap: wrap; align-items: center; gap: .5rem 1.5rem; min-height: 4rem; padding: 0 max(2rem, calc((100vw - 100rem) / 2 + 2rem)); border-top: 4px solid #17457a; }
  .bar > a, .more > button { white-space: nowrap; }
  .bar form { display: flex; margin-left: auto; }
  .bar input { width: 11rem; padding: .4rem .8rem; border: 1px solid #7d8792; border-radius: 2rem 0 0 2rem; font: inherit; }
  .bar form button { padding: .4rem .9rem; border: 1px solid #17457a; border-radius: 0 2rem 2rem 0; background: #17457a; color: #fff; cursor: pointer; }
  .more { position: relative; }
  .more > button { padding: .4rem 0; border: 0; background: none; cursor: pointer; }
  .more > ul { position: absolute; z-index: 30; top: 100%; margin: 0; padding: .5rem 0; width: 15rem; list-style: none; background: #fff; border-radius: .75rem; box-shadow: 0 6px 24px #0003; }
  .more a { display: block; padding: .5rem 1.25rem; }
  .phone { border-top: 4px solid #17457a; border-bottom: 1px solid #dfe3e7; background: #fff; }
  .phone > div { display: flex; align-items: center; gap: .25rem; height: 3.25rem; padding: 0 1rem 0 .25rem; }
  .phone .logo { margin-right: auto; }
  .phone .search { display: block; padding: 0 1rem .75rem; }
  .foot { padding: 2.5rem max(2rem, calc((100vw - 100rem) / 2 + 2rem)); background: #17324d; color: #fff; }
  .foot .columns { display: flex; flex-wrap: wrap; gap: 1rem 4rem; }
  .foot a, .foot a:hover { display: block; padding: .25rem 0; color: #fff; }
  .foot .logo { color: #fff; }
</style>`);

/** Toggles the menu in the header. */
const SCRIPT = raw(`<kovra-script>{
  const roots = [...document.querySelectorAll('[data-shadow-root]')].map((host) => host.shadowRoot);
  const more = roots.map((root) => root.querySelector('.more')).find(Boolean);
  const { firstElementChild: button, lastElementChild: menu } = more;
  const show = (isOpen) => {
    menu.hidden = !isOpen;
    button.setAttribute('aria-expanded', isOpen);
  };
  button.addEventListener('click', () => show(menu.hidden));
  menu.addEventListener('click', () => show(false));
  more.addEventListener('focusout', ({ relatedTarget }) => more.contains(relatedTarget) || show(false));
}</kovra-script>`);

/**
 * The style is repeated in every fragment because a shadow root does not inherit the rules of
 * another one. A template stays inert until its content is attached.
 */
const template = (content: Markup) => html`<template>${STYLE}${content}</template>`;

/** Header and footer of the retailer's web site, which can replace those of the shop. */
export const retailerSiteFragments: OutsideRouteModule = (outside, { outsideUrl, shopUrl }) => {
  // Shared by the headers and the footer. Its color differs in the footer through the `.foot
  // .logo` rule.
  const logo = html`<a class="logo" href="${shopUrl}/">Dunmore</a>`;

  // The script depends on this markup: `.more` must have the button as its first element and the
  // list as its last. The list starts hidden and the button with `aria-expanded` false, which have
  // to agree because a click opens the list when it is hidden. Leaving `.more` with the focus
  // closes it. Browsers do not run a `kovra-script` element by themselves, so the receiving page
  // has to execute its text.
  outside.get('/fragments/desktop-header.html', (context) =>
    context.html(
      template(html`<div class="bar">
          ${logo}
          <a href="${shopUrl}/shop/flyer">Weekly Ad</a>
          <a href="${shopUrl}/external/7">Our Farms</a>
          <div class="more">
            <button type="button" aria-expanded="false">Good to Know ▾</button>
            <ul hidden>
              <li><a href="${outsideUrl}/articles">Articles</a></li>
              <li><a href="${outsideUrl}/pages/gift-cards">Gift Cards</a></li>
              <li><a href="${shopUrl}/faq">Questions</a></li>
            </ul>
          </div>
          <form action="${outsideUrl}/articles">
            <input name="search" aria-label="Search our articles" placeholder="Search articles" />
            <button>Go</button>
          </form>
          <kovra-registration-dropdown></kovra-registration-dropdown>
        </div>
        ${SCRIPT}`),
    ),
  );

  // Web and app get the same markup at two addresses. It has no `.more` menu, so it must not
  // include the script, which fails without one. The `kovra-` elements are empty here and show
  // nothing until the receiving page gives them content or behavior.
  for (const device of ['web', 'app'])
    outside.get(`/fragments/mobile-${device}-header.html`, (context) =>
      context.html(
        template(html`<div class="phone">
          <div>
            <kovra-nav-toggle-button></kovra-nav-toggle-button>
            ${logo}
            <kovra-shopping-context-icon></kovra-shopping-context-icon>
          </div>
          <span class="search"><kovra-search-nav></kovra-search-nav></span>
        </div>`),
      ),
    );

  // Needs no script, as it consists of plain links.
  outside.get('/fragments/desktop-footer.html', (context) =>
    context.html(
      template(html`<div class="foot">
        <div class="columns">
          ${logo}
          <div>
            <a href="${shopUrl}/shop/flyer">Weekly Ad</a>
            <a href="${shopUrl}/faq">Questions</a>
          </div>
          <div>
            <a href="${outsideUrl}/pages/contact">Contact Us</a>
            <a href="${outsideUrl}/articles">Good to Know</a>
          </div>
        </div>
      </div>`),
    ),
  );
};
