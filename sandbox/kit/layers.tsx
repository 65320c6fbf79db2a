/*
 * Renders samples of things that open above the page, such as dialogs, panels, popovers, menus and
 * tooltips, and of lists, tables, tabs and pagers. Modals are opened by calling a service, which
 * needs no open flag here, while the panel is driven by state in the component that renders it.
 * The example dialog can open another copy of itself, which shows modals on top of each other. The
 * remaining samples keep their selection in local state or are static.
 */
import { useState } from 'react';
import { Accordion } from '../../app/shared/kit/Accordion';
import { Button } from '../../app/shared/kit/Button';
import { DialogBody, DialogButtons, DialogHeader } from '../../app/shared/kit/Dialog';
import { Disclosure } from '../../app/shared/kit/Disclosure';
import { DropdownMenu } from '../../app/shared/kit/DropdownMenu';
import { List, ListItem } from '../../app/shared/kit/List';
import { Pager } from '../../app/shared/kit/Pager';
import { Panel } from '../../app/shared/kit/Panel';
import { Popover } from '../../app/shared/kit/Popover';
import { Table } from '../../app/shared/kit/Table';
import { Tabs } from '../../app/shared/kit/Tabs';
import { TextField } from '../../app/shared/kit/TextField';
import { Tooltip } from '../../app/shared/kit/Tooltip';
import { useServices } from '../../app/shell/services';

export function Layers() {
  // These services have to come from the same set that the modal host uses, or the calls below
  // would open nothing on screen.
  const { confirmationModal, errorModalService, modals } = useServices();
  // One value holds both whether the panel is open and where it sits: `undefined` is closed,
  // "right" the side panel, "bottom" the sheet. Closing therefore also clears the side.
  const [panel, setPanel] = useState<'right' | 'bottom'>();
  // `modals.open` takes a function that returns the component, then its props, then the options of
  // the modal. The error message contains markup, and its promise gets an empty `catch` because a
  // rejection would otherwise surface as an unhandled one. Triggers of the popover and the menu
  // must spread the `props` they receive onto the button, since these connect it to its layer;
  // attributes written after the spread win. The last tooltip wraps a disabled button, a case of
  // its own because browsers withhold mouse events from those.
  return (
    <div className="kit-row">
      <Button onClick={() => modals.open(() => ExampleDialog, {}, { label: 'Change your store' })}>Dialog</Button>
      <Button
        variant="outline"
        onClick={() =>
          errorModalService
            .open('This didn’t work.<br>Please <b>try again</b>.', 'Ok', 'Cancel', undefined, { requestId: '7f3a' })
            .catch(() => {})
        }
      >
        Error message
      </Button>
      <Button variant="outline" onClick={() => confirmationModal.open({ message: 'Empty your cart?' })}>
        Confirmation
      </Button>
      <Button variant="outline" onClick={() => setPanel('right')}>
        Side panel
      </Button>
      <Button variant="outline" onClick={() => setPanel('bottom')}>
        Bottom sheet
      </Button>
      <Popover
        label="Ways to shop"
        arrow
        trigger={(props) => (
          <Button {...props} variant="outline" iconAfter="icon-chevron-down">
            Popover
          </Button>
        )}
      >
        {(close) => (
          <div className="kit-stack">
            <TextField label="Zip code" />
            <Button size="small" onClick={close}>
              Done
            </Button>
          </div>
        )}
      </Popover>
      <DropdownMenu
        trigger={(props) => <Button {...props} variant="plain" round iconBefore="icon-more" aria-label="More" />}
        items={[
          { label: 'Edit', icon: 'icon-edit', onSelect: () => {} },
          { label: 'Share', icon: 'icon-share', onSelect: () => {} },
          { label: 'Delete', icon: 'icon-delete', disabled: true },
        ]}
      />
      <Tooltip content="Found near the entrance, next to the bread." heading="Aisle 7">
        <Button variant="plain" iconBefore="icon-info">
          Tooltip
        </Button>
      </Tooltip>
      <Tooltip content="Out of stock until Friday">
        <Button disabled>Add to Cart</Button>
      </Tooltip>
      <Panel open={Boolean(panel)} side={panel} onClose={() => setPanel(undefined)} label="Your cart">
        <DialogHeader onClose={() => setPanel(undefined)}>Your cart</DialogHeader>
        <DialogBody>Three things to buy</DialogBody>
        <DialogButtons>
          <Button fullWidth>Checkout</Button>
        </DialogButtons>
      </Panel>
    </div>
  );
}

/**
 * Opened with empty props, so `dismiss` has to be supplied by the modal side. The close control of
 * the header and the "Done" button both call it.
 */
function ExampleDialog({ dismiss }: { dismiss: () => void }) {
  // Taken from the context rather than from props, so that the dialog can open further modals
  // wherever it is rendered.
  const { modals } = useServices();
  // "Another" opens the next dialog without dismissing this one first, and can be repeated to any
  // depth. The tooltip is here to check that it shows above a dialog and not behind it.
  return (
    <>
      <DialogHeader onClose={dismiss}>Change your store</DialogHeader>
      <DialogBody>
        <TextField label="City or zip code" />
        <Tooltip content="Inside a dialog">
          <Button variant="link">Why?</Button>
        </Tooltip>
      </DialogBody>
      <DialogButtons alignment="right">
        <Button
          variant="outline"
          onClick={() => modals.open(() => ExampleDialog, {}, { label: 'Another', size: 'full' })}
        >
          Another
        </Button>
        <Button onClick={dismiss}>Done</Button>
      </DialogButtons>
    </>
  );
}

export function Lists() {
  // Index of the selected store, so 1 starts with Harbor. Exactly one row is selected at a time,
  // because each row compares its own index with this number.
  const [store, setStore] = useState(1);
  // The first list mixes rows that are links with one that is an action; the second is a single
  // choice. Its rows are keyed by name, so names have to be unique.
  return (
    <div className="kit-columns">
      <List>
        <ListItem icon="icon-user" href="#top">
          My profile
        </ListItem>
        <ListItem icon="icon-purchased" href="#top" selected>
          Order history
        </ListItem>
        <ListItem icon="icon-logout" onClick={() => {}}>
          Log out
        </ListItem>
      </List>
      <List>
        {['Main Street', 'Harbor', 'Old Mill'].map((name, index) => (
          <ListItem
            key={name}
            icon="icon-store"
            selected={store === index}
            onClick={() => setStore(index)}
            after="2 km"
          >
            {name}
          </ListItem>
        ))}
      </List>
      <Table caption="Your orders">
        <thead>
          <tr>
            <th>Date</th>
            <th>Number</th>
            <th>Total</th>
          </tr>
        </thead>
        <tbody>
          <tr>
            <td>May 4</td>
            <td>10021</td>
            <td>$84.10</td>
          </tr>
          <tr>
            <td>Apr 27</td>
            <td>10007</td>
            <td>$61.75</td>
          </tr>
        </tbody>
      </Table>
    </div>
  );
}

export function Pages() {
  // Holds the `key` of a tab, not its label; the text below the tabs prints it as is, for example
  // "Results among the products".
  const [tab, setTab] = useState('products');
  // Starts in the middle of the 12 pages, so there are pages to go to on both sides. It is
  // independent of the tab: switching tabs leaves the page as it was.
  const [page, setPage] = useState(5);
  return (
    <>
      <Tabs
        label="Results"
        value={tab}
        onChange={setTab}
        tabs={[
          { key: 'products', label: 'Products (120)' },
          { key: 'recipes', label: 'Recipes (14)' },
          { key: 'articles', label: 'Articles' },
        ]}
      >
        Results among the {tab}
      </Tabs>
      <Accordion
        single
        defaultOpen={['nutrition']}
        sections={[
          { key: 'nutrition', title: 'Nutrition facts', content: '52 kcal in 100 g' },
          { key: 'ingredients', title: 'Ingredients', content: 'Apples' },
        ]}
      />
      <Disclosure label="More about this product">Grown an hour from here.</Disclosure>
      <Pager page={page} totalPages={12} onChange={setPage} />
    </>
  );
}
