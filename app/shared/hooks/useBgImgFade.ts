import { useEffect, useState } from 'react';
import { escapeImageUrl } from '../util/text';

/** Props of an element with a picture behind it. It has the class once the picture is there, so that it can fade in. */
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
