import { useEffect, useState } from 'react';
import { escapeImageUrl } from '../util/text';

/** Props of an element with a background image. Adds the class once the image is loaded, for a fade-in. */
export function useBgImgFade(url: string, classOnLoad: string) {
  const [loaded, setLoaded] = useState<string>();
  useEffect(() => {
    const image = new Image();
    image.onload = () => setLoaded(url);
    image.src = escapeImageUrl(url);
  }, [url]);
  return {
    style: { backgroundImage: `url("${escapeImageUrl(url, true)}")` },
    className: loaded === url ? classOnLoad : undefined,
  };
}
