import type { MouseEvent } from 'react';
import { focusContent } from '../../../shared/util/pageTools';
import { useServices } from '../../../shell/services';
import './SkipLink.css';

/** The first link of a page, for those who come with the keyboard: past the navigation. */
export function SkipLink() {
  const { lang } = useServices();

  function skip(event: MouseEvent) {
    event.preventDefault();
    focusContent();
  }

  return (
    // biome-ignore lint/a11y/useValidAnchor: it leads to a part of the page; only the address stays as it is
    <a className="skip-link" href="#content" onClick={skip}>
      {lang.values.skipToContent}
    </a>
  );
}
