/*
 * Builds a tile from up to four thumbnails and a title, or from the caller's own children. `Tile`
 * prepares one set of props and puts it on a link or a plain box. Its parts look up their slot
 * styles under separate names and are also exported, so that callers can compose their own content
 * from them.
 */
import { type ComponentProps, type CSSProperties, memo, type ReactNode, type Ref } from 'react';
import { FontIcon } from './Icon';
import { Image } from './Image';
import { LoadingDots } from './Loading';
import { useSlotStyles } from './useSlotStyles';
import './ImageTile.css';

const MAX_IMAGES = 4;

interface TileImage {
  src: string;
  alt: string;
  width?: number | string;
  height?: number | string;
  /** Shows an icon instead of the image. */
  icon?: boolean;
  iconClass?: string;
  loading?: boolean;
}

interface ImageTileProps {
  /** At most four are shown. */
  images?: readonly TileImage[];
  /**
   * The title's content comes from `text`, which is why `children` is left out.
   */
  imageTileTitle?: Omit<TitleProps, 'children'> & { text?: string };
  /** Replaces images and title. */
  children?: ReactNode;
  link?: Pick<ComponentProps<'a'>, 'href' | 'onClick' | 'target'>;
  border?: boolean;
  /** Places the title over the images. */
  fixedContent?: boolean;
  /** In pixels. */
  height?: number;
  imageGutter?: number;
  style?: CSSProperties;
  ref?: Ref<HTMLElement>;
}

/** Tile with one to four images and a title; a link if `link` is set. */
function Tile({
  images = [],
  imageTileTitle: { text, ...title } = {},
  children,
  link,
  border,
  fixedContent = true,
  height = 190,
  imageGutter = 0,
  style,
  ref,
}: ImageTileProps) {
  const slots = useSlotStyles<'root'>('ImageTile');
  // Shared by both elements, hence the cast of `ref`, which fits neither type by itself. In
  // `style`, later entries win: the slot styles override the default height, and the caller's
  // `style` overrides both. The index in the keys allows the same image twice.
  const tile = {
    ref: ref as Ref<never>,
    className: 'kit-tile',
    'data-border': border || undefined,
    style: { height, '--gutter': `${imageGutter}px`, ...slots.root, ...style },
    children: children ?? (
      <>
        <div className="kit-tile-images">
          {images.slice(0, MAX_IMAGES).map((image, index) => (
            <Thumbnail key={image.src + index} {...image} />
          ))}
        </div>
        <Content fixed={fixedContent}>
          <Title {...title}>{text}</Title>
        </Content>
      </>
    ),
  };
  return link ? <a {...link} {...tile} /> : <div {...tile} />;
}

/**
 * `loading` takes precedence over `icon`, and `icon` over the image, so no image is requested in
 * the first two cases.
 */
function Thumbnail({ icon, iconClass, loading, ...image }: TileImage) {
  const { width = '100%', height = 'auto' } = image;
  const slots = useSlotStyles<'root'>('ImageTileThumbnail');
  return (
    <div className="kit-tile-thumbnail" style={slots.root}>
      {loading ? (
        <LoadingDots />
      ) : icon ? (
        <FontIcon className={iconClass ?? ''} />
      ) : (
        <Image {...image} {...{ width, height }} fillStyle="cover" />
      )}
    </div>
  );
}

function Content({ children, fixed }: { children?: ReactNode; fixed?: boolean }) {
  const slots = useSlotStyles<'root'>('ImageTileContent');
  return (
    <div className="kit-tile-content" data-fixed={fixed || undefined} style={slots.root}>
      {children}
    </div>
  );
}

interface TitleProps {
  children?: ReactNode;
  /** Icon after the text. */
  iconClass?: string;
  /** Dark text on white. */
  inverted?: boolean;
  /** Wraps long text. */
  wrap?: boolean;
}

function Title({ children, iconClass, inverted, wrap }: TitleProps) {
  const slots = useSlotStyles<'root'>('ImageTileTitle');
  return (
    <div
      className="kit-tile-title"
      data-inverted={inverted || undefined}
      data-wrap={wrap || undefined}
      style={slots.root}
    >
      <span>{children}</span>
      {iconClass && <FontIcon className={iconClass} />}
    </div>
  );
}

/**
 * `memo` compares props shallowly: an `images` array or `link` object created inline renders the
 * tile again each time. The attached parts aren't memoized.
 */
export const ImageTile = Object.assign(memo(Tile), { Content, Thumbnail, Title });
