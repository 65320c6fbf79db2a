const retailerImages = import.meta.glob<string>(['../../retailer/images/**/*.*', '!**/onboarding/*'], {
  eager: true,
  query: '?no-inline',
  import: 'default',
});
const platformImages = import.meta.glob<string>('./platform/**/*.*', {
  eager: true,
  query: '?no-inline',
  import: 'default',
});

/** For `getImageUrl`. */
export const TRELLISCO_LOGO = 'images/tl-express/trellisco-logo-30px.png';

/** URL of a retailer image such as "images/header-logo.svg"; the file extension is optional. */
export const retailerImage = (path: string) => find(retailerImages, `../../retailer/${path}`);

/** URL of a built-in image such as "no-product-image.jpg". */
export function platformImage(name: string) {
  const url = find(platformImages, `./platform/${name}`);
  if (!url) throw new Error(`No such image: ${name}`);
  return url;
}

/** URL of the retailer's image of this path, else of the built-in one. Absolute URLs are returned unchanged. */
export const getImageUrl = (path: string) =>
  /^(\/\/|http)/.test(path) ? path : (retailerImage(path) ?? platformImage(path.replace(/^images\//, '')));

function find(images: Record<string, string>, path: string) {
  return images[path] ?? Object.entries(images).find(([file]) => file.replace(/\.\w+$/, '') === path)?.[1];
}
