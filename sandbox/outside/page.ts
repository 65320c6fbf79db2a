import { html, raw } from 'hono/html';
import type { HtmlEscapedString } from 'hono/utils/html';

export type Markup = HtmlEscapedString | Promise<HtmlEscapedString>;

interface Page {
  title: string;
  /** Whose page it is. */
  owner: string;
  body: Markup;
}

const STYLE = `
  :root { --green: #1d6b3a; --line: #e2e5e0; --muted: #5d665f; font: 16px/1.5 system-ui, sans-serif; color: #1b1f1c; }
  * { box-sizing: border-box; }
  body { margin: 0; background: #f5f6f3; }
  header { padding: 1rem; text-align: center; font-weight: 700; color: var(--green); }
  main { max-width: 36rem; margin: 0 auto 3rem; padding: 1.5rem; background: #fff; border: 1px solid var(--line); border-radius: 12px; }
  h1 { margin: 0 0 .5rem; font-size: 1.5rem; line-height: 1.2; }
  h2 { margin: 1.75rem 0 .5rem; font-size: 1.1rem; }
  p { margin: .5rem 0 1rem; }
  small, .muted { color: var(--muted); }
  a { color: var(--green); }
  ul { margin: 0; padding: 0; list-style: none; }
  label { display: block; margin: .75rem 0; font-weight: 600; }
  label.choice { display: flex; gap: .6rem; align-items: center; font-weight: 400; }
  input:not([type=radio]), select { display: block; width: 100%; margin-top: .25rem; padding: .6rem .7rem; font: inherit; border: 1px solid #7d867f; border-radius: 8px; background: #fff; }
  .button { display: block; width: 100%; margin: 1rem 0 0; padding: .75rem 1rem; font: inherit; font-weight: 600; text-align: center; text-decoration: none; color: #fff; background: var(--green); border: 1px solid var(--green); border-radius: 8px; cursor: pointer; }
  .button.plain { color: var(--green); background: #fff; }
  .row { display: flex; gap: 1rem; justify-content: space-between; padding: .6rem 0; border-bottom: 1px solid var(--line); }
  .row img { width: 40px; height: 40px; object-fit: contain; }
  .row > :first-child:not(img) , .grow { flex: 1; }
  .total { font-weight: 700; border: 0; }
  .person { display: block; padding: .8rem 1rem; margin: .6rem 0; color: inherit; text-decoration: none; border: 1px solid var(--line); border-radius: 8px; }
  .person:hover, .person:focus { border-color: var(--green); }
  .error { padding: .75rem 1rem; color: #8c1d18; background: #fdecea; border-radius: 8px; }
  .pair { display: grid; grid-template-columns: 1fr 1fr; gap: 0 1rem; }
`;

export const page = ({ title, owner, body }: Page) => html`<!doctype html>
<html lang="en">
  <head>
    <meta charset="utf-8" />
    <meta name="viewport" content="width=device-width, initial-scale=1" />
    <title>${title}</title>
    <style>
      ${raw(STYLE)}
    </style>
  </head>
  <body>
    <header>${owner}</header>
    <main>
      <h1>${title}</h1>
      ${body}
    </main>
  </body>
</html>`;
