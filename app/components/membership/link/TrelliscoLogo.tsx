/*
 * Draws the wordmark at a ratio of about 4:1; a width of 134 gives a height of 34.
 */
import wordmark from './images/trellisco-logo-wordmark.svg?no-inline';

export const TrelliscoLogo = ({ width, alt = '' }: { width: number; alt?: string }) => (
  <img className="maker-logo" src={wordmark} alt={alt} width={width} height={Math.round(width / 4)} />
);
