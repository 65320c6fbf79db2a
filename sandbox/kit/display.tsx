/*
 * Shows the parts of the kit side by side, one exported component for each group. The products,
 * banners and tiles draw on a small sample of the assortment, taken once when the module loads.
 * Nothing here leads anywhere: links go to `#top` and the buttons have no handlers. The chosen
 * stars in `Progresses` are the only state.
 */
import { useState } from 'react';
import { Alert } from '../../app/shared/kit/Alert';
import { Badge, CornerBadge } from '../../app/shared/kit/Badge';
import { Button, ButtonLink } from '../../app/shared/kit/Button';
import { Card, CardTitle } from '../../app/shared/kit/Card';
import { Carousel, CarouselCell } from '../../app/shared/kit/Carousel';
import { formatCurrency } from '../../app/shared/kit/currency';
import { FontIcon } from '../../app/shared/kit/Icon';
import iconStyles from '../../app/shared/kit/Icon.css?raw';
import { Image } from '../../app/shared/kit/Image';
import { ImageTile } from '../../app/shared/kit/ImageTile';
import { LoadingDots, LoadingOverlay } from '../../app/shared/kit/Loading';
import { ProgressBar, Ring, StampRow } from '../../app/shared/kit/Progress';
import { Rating, RatingInput } from '../../app/shared/kit/Rating';
import { SectionTitle } from '../../app/shared/kit/SectionTitle';
import { Skeleton } from '../../app/shared/kit/Skeleton';
import { Slides } from '../../app/shared/kit/Slides';
import { Heading, Text } from '../../app/shared/kit/Text';
import { assortment } from '../products/assortment';

/**
 * Takes every 41st product, at the indexes 0, 41, 82 and so on, which gives a more varied sample
 * than ten neighbors. An assortment of fewer than 370 products gives fewer than ten, and the
 * groups below then show less.
 */
const PRODUCTS = assortment.filter((_, index) => index % 41 === 0).slice(0, 10);

/**
 * Product 101 has its picture at /pictures/products/101.svg.
 */
const picture = (id: number) => `/pictures/products/${id}.svg`;

/**
 * One row for each variant. `as const` keeps the names as literal types, so a misspelled one fails
 * to compile, but a new variant has to be added by hand. The round button has no text, so its
 * label names it and includes the variant to tell the rows apart.
 */
export function Buttons() {
  return (
    <>
      {(['filled', 'outline', 'link', 'plain'] as const).map((variant) => (
        <div key={variant} className="kit-row">
          <Button variant={variant}>Add to Cart</Button>
          <Button variant={variant} color="highlight">
            Highlight
          </Button>
          <Button variant={variant} size="small">
            Small
          </Button>
          <Button variant={variant} size="large">
            Large
          </Button>
          <Button variant={variant} iconBefore="icon-cart" iconAfter="icon-chevron-down">
            Icons
          </Button>
          <Button variant={variant} disabled>
            Disabled
          </Button>
          <Button variant={variant} loading>
            Loading
          </Button>
          <Button variant={variant} round iconBefore="icon-heart" aria-label={`Save, ${variant}`} />
          <ButtonLink variant={variant} href="#top">
            Link
          </ButtonLink>
        </div>
      ))}
      <Button fullWidth>Go to Checkout</Button>
    </>
  );
}

/**
 * The headings stay at level 3, below the h2 that `KitPage` gives each section, while `look`
 * varies. The saved amount is passed as a string, whereas `Products` passes numbers to
 * `formatCurrency`.
 */
export function Words() {
  return (
    <div className="kit-columns">
      <div>
        <Heading level={3} look={1}>
          Fresh this week
        </Heading>
        <Heading level={3} look={2}>
          Fruit & Vegetables
        </Heading>
        <Heading level={3}>Picked in the morning</Heading>
      </div>
      <div>
        <Text variant="large">Large: ripe avocados, two for one.</Text>
        <Text>Body: choose a time, and we pick your order.</Text>
        <Text variant="caption" color="textSecondary">
          Caption: prices may differ in the store.
        </Text>
        <Text bold color="success">
          You save {formatCurrency('3.5')}
        </Text>
      </div>
    </div>
  );
}

/**
 * Prices are stored in cents, so 399 has to be divided by 100 to show as 3.99. The ratings go up
 * in quarters from 3, to bring out partly filled stars. `index % 3` is 0 for the first card and
 * every third one after it, which makes their buttons filled and the others outlined.
 */
export function Products() {
  return (
    <Carousel name="Fruit">
      {PRODUCTS.map(({ id, name, price }, index) => (
        <CarouselCell key={id}>
          <Card className="kit-product">
            <Image src={picture(id)} alt="" width={120} height={120} />
            <Text as="div" variant="large" bold>
              {formatCurrency(price.cents / 100)}
            </Text>
            <Text>{name}</Text>
            <Rating rating={3 + index / 4} />
            <Button fullWidth size="small" variant={index % 3 ? 'outline' : 'filled'}>
              Add to Cart
            </Button>
          </Card>
        </CarouselCell>
      ))}
    </Carousel>
  );
}

/**
 * Uses the first three sample products. The pictures have an empty `alt` because they only
 * decorate the text beside them.
 */
export function Banners() {
  return (
    <Slides
      label="This week"
      slides={PRODUCTS.slice(0, 3).map(({ id }) => (
        <div key={id} className="kit-banner">
          <Image src={picture(id)} alt="" width={120} height={120} />
          <div>
            <Heading level={3} look={1}>
              Ripe and ready
            </Heading>
            <ButtonLink href="#top">Shop fruit</ButtonLink>
          </div>
        </div>
      ))}
    />
  );
}

/**
 * Goes from one image to four, to show how the tile arranges each number. The extremes carry the
 * special cases as well: only the single image has a border, and only the tile of four has an
 * inverted title.
 */
export function Tiles() {
  const images = PRODUCTS.map(({ id }) => ({ src: picture(id), alt: '' }));
  return (
    <>
      <SectionTitle text="Underlined" style={{ marginBottom: 0 }} />
      <div className="kit-columns">
        {[1, 2, 3, 4].map((count) => (
          <ImageTile
            key={count}
            images={images.slice(0, count)}
            imageGutter={4}
            imageTileTitle={{ text: `${count} of a kind`, iconClass: 'icon-go', inverted: count === 4 }}
            border={count === 1}
            link={{ href: '#top' }}
          />
        ))}
      </div>
    </>
  );
}

/**
 * The error is the only one of the four types that can't be closed. The last alert sets no type
 * and so shows the default.
 */
export function Alerts() {
  return (
    <>
      {(['info', 'success', 'warn-light', 'error'] as const).map((type) => (
        <Alert key={type} type={type} closeable={type !== 'error'}>
          <b>{type}</b>: your time slot is kept until 10:45. <a href="#top">Change it</a>
        </Alert>
      ))}
      <Alert smallText disableBorder>
        Small, without a border
      </Alert>
    </>
  );
}

/**
 * The label of the cart button repeats the 12 of its corner badge, so that the number is also read
 * out; keep them equal. The last card asks for a picture that should not exist, which makes the
 * fallback appear. A real file at /missing.png would hide this case.
 */
export function Badges() {
  return (
    <>
      <div className="kit-row">
        {(['primary', 'highlight', 'promotional', 'success', 'grey'] as const).map((color) => (
          <Badge key={color} color={color}>
            {color}
          </Badge>
        ))}
        <CornerBadge content={12} color="promotional">
          <Button variant="plain" round iconBefore="icon-cart" aria-label="Cart, 12 items" />
        </CornerBadge>
      </div>
      <div className="kit-columns">
        <Card>
          <CardTitle icon="icon-pickup" level={3}>
            Pickup
          </CardTitle>
          <Text>At the store, from 10 am</Text>
        </Card>
        <Card shadow noBorder>
          <CardTitle icon="icon-delivery" level={3}>
            Delivery
          </CardTitle>
          <Text>To your door, from 11 am</Text>
        </Card>
        <Card>
          <Image src="/missing.png" fallback={picture(101)} alt="Apples" width={64} height={64} />
        </Card>
      </div>
    </>
  );
}

/**
 * The texts are written by hand and must fit the values: 50 − 35 leaves the "$15.00 to go", and
 * the ring says 7 / 10 for 7 of 10. The card around the overlay is positioned, so that absolutely
 * placed content is measured from it, and its minimum height leaves an area to cover.
 */
export function Progresses() {
  // Starts as undefined, meaning that no stars have been chosen yet.
  const [rating, setRating] = useState<number>();
  return (
    <div className="kit-columns">
      <ProgressBar value={35} max={50} label="To free delivery" valueText="$15.00 to go" />
      <StampRow stamps={3} total={8} label="Coffee stamps" />
      <Ring value={7} max={10} label="Rewards">
        <b>7 / 10</b>
      </Ring>
      <RatingInput legend="Your rating" value={rating} onChange={setRating} />
      <div>
        <Skeleton shape="square" width={96} />
        <br />
        <Skeleton />
        <br />
        <Skeleton width="60%" />
      </div>
      <Card styles={{ root: { position: 'relative', minHeight: 96 } }}>
        Covered while it loads
        <LoadingOverlay />
      </Card>
      <LoadingDots />
    </div>
  );
}

export function Icons() {
  // Reads the names from the text of the stylesheet, so a new icon shows up without a change here,
  // provided its rule is written as `.icon-name::before`. The `g` flag is required, as `matchAll`
  // throws without it. The names also serve as keys below, so each should occur once in the
  // stylesheet. For display, `slice(5)` cuts off 'icon-', which turns 'icon-cart' into 'cart'.
  const names = [...iconStyles.matchAll(/\.(icon-[\w-]+)::before/g)].map((match) => match[1] ?? '');
  return (
    <ul className="kit-icons">
      {names.map((name) => (
        <li key={name}>
          <FontIcon className={name} size="medium" /> {name.slice(5)}
        </li>
      ))}
    </ul>
  );
}
