/** The server sends some ids as numbers and some as text; compare them as text. */
export type Id = number | string;

export const sameId = (one: Id | null | undefined, other: Id | null | undefined) =>
  one != null && other != null && String(one) === String(other);

/** What a list request answers. Lists of some kinds carry more beside their items. */
export interface ListReply<Item> {
  items: Item[];
  item_count?: number;
}

/** An address of the server or an outside party, relative to the server's base, with what is sent there. */
export interface ActionLink {
  href: string;
  data: unknown;
}
