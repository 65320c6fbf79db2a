/*
 * Wraps a title, an owner and a body in the HTML document that the simple outside pages share.
 */
import { html } from 'hono/html';
import type { HtmlEscapedString } from 'hono/utils/html';

/**
 * The `html` helper returns a promise when a value inside it is one, so both forms are accepted.
 */
export type Markup = HtmlEscapedString | Promise<HtmlEscapedString>;

interface Page {
  title: string;
  /** Shown in the header. */
  owner: string;
  body: Markup;
}

export const page = ({ title, owner, body }: Page) => html`<!doctype html>
<html lang="en">
  <head>
    <meta charset="utf-8" />
    <meta name="viewport" content="width=device-width, initial-scale=1" />
    <title>${title}</title>
    <link rel="icon" href="data:," />
    <link rel="stylesheet" href="/pages.css" />
  </head>
  <body>
    <header>${owner}</header>
    <main>
      <h1>${title}</h1>
      ${body}
    </main>
  </body>
</html>`;
