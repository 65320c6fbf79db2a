/*
 * Puts the samples of the kit on one page, each under its title.
 */
import type { ReactNode } from 'react';
import { Heading } from '../../app/shared/kit/Text';
import { ProductCells } from './cells';
import { Alerts, Badges, Banners, Buttons, Icons, Products, Progresses, Tiles, Words } from './display';
import { Choices, Fields, Steppers } from './fields';
import { Forms, Uploads, Waiting } from './forms';
import { Layers, Lists, Pages } from './layers';
import './KitPage.css';

/**
 * The titles double as React keys, and their order here is the order on the page.
 */
const SECTIONS: Record<string, () => ReactNode> = {
  Buttons,
  Words,
  Products,
  'Product cells': ProductCells,
  Slides: Banners,
  Tiles,
  Fields,
  Forms,
  Uploads,
  Choices,
  Steppers,
  'Dialogs, popovers, menus': Layers,
  'Lists and tables': Lists,
  'Tabs, sections, pages': Pages,
  Notices: Alerts,
  'Badges and cards': Badges,
  Progress: Progresses,
  'Waiting and failing': Waiting,
  Icons,
};

/**
 * Each sample is rendered as a component, not called as a function, so that its hooks and state
 * belong to it and not to the page.
 */
export function KitPage() {
  return (
    <main className="kit-page">
      <Heading level={1}>The kit</Heading>
      {Object.entries(SECTIONS).map(([title, Section]) => (
        <section key={title}>
          <h2>{title}</h2>
          <Section />
        </section>
      ))}
    </main>
  );
}
