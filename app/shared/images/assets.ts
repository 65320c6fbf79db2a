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

/** The address of one of the retailer's own images, "images/header-logo.svg"; the ending may be left out. */
export const retailerImage = (path: string) => find(retailerImages, `../../retailer/${path}`);

/** The address of an image that every shop has, "no-product-image.jpg". */
export function platformImage(name: string) {
  const address = find(platformImages, `./platform/${name}`);
  if (!address) throw new Error(`No such image: ${name}`);
  return address;
}

function find(images: Record<string, string>, path: string) {
  return images[path] ?? Object.entries(images).find(([file]) => file.replace(/\.\w+$/, '') === path)?.[1];
}
