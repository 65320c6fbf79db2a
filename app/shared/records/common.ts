/** The server sends the same id as number or string. Compare ids with `sameId`. */
export type Id = number | string;

export const sameId = (one: Id | null | undefined, other: Id | null | undefined) =>
  one != null && other != null && String(one) === String(other);

/** Response of a list request. Some lists have additional fields. */
export interface ListReply<Item> {
  items: Item[];
  item_count?: number;
}

/** A request to send: URL relative to the server's base, and body. */
export interface ActionLink {
  href: string;
  data: unknown;
}
