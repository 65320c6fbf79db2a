/*
 * Loads the order history for the URL parameters and shows it as a list or a table. The filters
 * and page buttons don't change local state: they navigate to the same state with other
 * parameters, which then lead to a new key and a new request. With `oneCart` the history is paged
 * by cursor; without it, a date range limits it. The type filter works on the loaded records in
 * both cases.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { ContinueShoppingLink } from '../../../../shared/display/ContinueShoppingLink';
import { useStackedRows } from '../../../../shared/hooks/shopState';
import { useAnalyticsProps } from '../../../../shared/hooks/useAnalyticsProps';
import { useFetched } from '../../../../shared/hooks/useFetched';
import { Alert } from '../../../../shared/kit/Alert';
import { Button } from '../../../../shared/kit/Button';
import { LoadingDots } from '../../../../shared/kit/Loading';
import { Select } from '../../../../shared/kit/Select';
import { useServices } from '../../../../shell/services';
import { getCurrentState } from '../../../nav/frame/pages';
import { Orders } from '../orders';
import { texts } from '../texts';
import { HistoryList } from './HistoryList';
import { HistoryTable } from './HistoryTable';
import { rangeFilters, typeFilters } from './historyFilters';
import { mergeRecords } from './historyRecords';
import './OrderHistoryPage.css';

/**
 * Used as the navigation target and to recognize whether this page is still the current one.
 */
const HISTORY = 'main.account.orderHistory';

/** All orders and receipts of the shopper. */
export const OrderHistoryPage = observer(function OrderHistoryPage() {
  const services = useServices();
  const { analytics, config, frameViews, router } = services;
  const orders = services.get(Orders);
  const { cursor, selectedRange, selectedType } = useHistoryParams();
  const ranges = rangeFilters(config);
  const types = typeFilters(config);
  // A missing or unknown id in the URL falls back to the first range, the past 30 days.
  const range = ranges.find(({ id }) => id === selectedRange) ?? ranges[0];
  // `types` is empty if the retailer shows neither kind of record. `type` is then undefined, and
  // the filter below keeps all records.
  const type = types.find(({ id }) => id === selectedType) ?? types[0];
  // Paging and the date filter exclude each other: this flag selects the request parameters and
  // which of the two controls is rendered.
  const hasPages = config.oneCart.enabled;

  // The key joins everything that identifies the view. On the first page with the default range it
  // begins with ",30-days,", because the cursor is an empty string.
  const { value: page, failure } = useFetched([cursor, range?.id, type?.id].join(), () => {
    // The stack behind the button for previous orders belongs to the shared `Orders` instance, so
    // it is told the cursor of each request made here.
    orders.trackPage(cursor);
    return orders.fetchHistory(hasPages ? { limit: 20, after: cursor } : { ...range?.value });
  });
  const allRecords = page && mergeRecords(page.orders, page.purchases);
  // An empty string is part of every string, so a filter without a type keeps both kinds. This can
  // leave nothing of a loaded page, which is why the page buttons depend on `allRecords` instead.
  const records = allRecords?.filter((record) => record.type.includes(type?.type?.toLowerCase() ?? ''));
  // Parameters that are not in `changes` keep their values, because UI-Router inherits them by
  // default.
  const updateParams = (changes: object) => void router.stateService.go(HISTORY, changes);
  const CustomHeader = frameViews.customOrderHistoryHeader;
  const List = useStackedRows() ? HistoryList : HistoryTable;

  return (
    <section className="order-history">
      {CustomHeader && <CustomHeader />}
      <div className="order-history-filters">
        {!hasPages && (
          <Select
            label={texts.aria.selectDateRange}
            hideLabel
            value={range?.id}
            options={ranges.map(({ id, name }) => ({ value: id, label: name }))}
            onChange={({ target }) => {
              analytics.logEvent('account orders filter', 'change');
              updateParams({ selectedRange: target.value });
            }}
          />
        )}
        <Select
          label={texts.aria.selectOrderType}
          hideLabel
          value={type?.id}
          options={types.map(({ id, label }) => ({ value: id, label }))}
          onChange={({ target }) => updateParams({ selectedType: target.value })}
        />
      </div>
      {failure ? (
        <Alert type="error">{texts.defaultErrorMessage}</Alert>
      ) : !records ? (
        <LoadingDots />
      ) : records.length ? (
        <List records={records} />
      ) : (
        <NoOrders />
      )}
      {hasPages && Boolean(allRecords?.length) && (
        <div className="order-history-pages">
          {orders.orderPaginationStack.length > 0 && (
            <Button
              variant="outline"
              iconBefore="icon-chevron-left"
              onClick={() => updateParams({ cursor: orders.orderPaginationStack.at(-1) })}
            >
              {texts.previousOrders}
            </Button>
          )}
          {page?.nextCursor && (
            <Button
              variant="outline"
              iconAfter="icon-chevron-right"
              onClick={() => updateParams({ cursor: page.nextCursor })}
            >
              {texts.nextOrders}
            </Button>
          )}
        </div>
      )}
    </section>
  );
});

/**
 * What the page was last shown with. An absent cursor is stored as an empty string, which stands
 * for the first page.
 */
interface HistoryParams {
  cursor: string;
  selectedRange?: string;
  selectedType?: string;
}

/** Returns the URL parameters of this page. Keeps the last ones during a navigation to another page. */
function useHistoryParams() {
  const services = useServices();
  const { cursor = '', selectedRange, selectedType } = services.router.globals.params;
  const [historyParams, setHistoryParams] = useState<HistoryParams>({ cursor, selectedRange, selectedType });
  // Compares the values one by one. A new object is created for each update, so updating without
  // this check would render endlessly.
  const isNew =
    cursor !== historyParams.cursor ||
    selectedRange !== historyParams.selectedRange ||
    selectedType !== historyParams.selectedType;
  // React allows setting state during rendering under such a condition: it drops this result and
  // renders again at once, before the children see the old parameters.
  if (getCurrentState(services) === HISTORY && isNew) setHistoryParams({ cursor, selectedRange, selectedType });
  return historyParams;
}

/**
 * Also shown if only the type filter has removed the records of the page.
 */
const NoOrders = observer(function NoOrders() {
  const { click } = useAnalyticsProps();
  return (
    <div className="order-history-empty">
      <p>{texts.orderNotFound}</p>
      <ContinueShoppingLink {...click('account list start shopping button', 'click')}>
        {texts.startShopping}
      </ContinueShoppingLink>
    </div>
  );
});
