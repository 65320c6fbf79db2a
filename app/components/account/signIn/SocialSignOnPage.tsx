/**
 * Renders nothing, whatever `redirect` holds.
 */
export function SocialSignOnPage(_props: { redirect?: string }) {
  return null;
}
