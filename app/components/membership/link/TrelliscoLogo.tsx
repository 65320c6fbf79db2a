import wordmark from './images/trellisco-logo-wordmark.svg?no-inline';

/** The maker's name as he writes it. */
export const TrelliscoLogo = ({ width, alt = '' }: { width: number; alt?: string }) => (
  <img className="maker-logo" src={wordmark} alt={alt} width={width} height={Math.round(width / 4)} />
);
