/*
 * Offers the available timeslots in two dependent selects. The reply is reduced to available
 * entries; their distinct dates fill the first select, and the entries of the chosen date fill the
 * second. Choosing a time looks the entry up by its unique id and reports it through `onChange`.
 * The choice is kept here as two strings, and the caller can't set it.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import type { Query } from '../../../platform/http/path';
import { getContextKey } from '../../../platform/session/contextCache';
import { apiDate } from '../../../shared/filters/dates';
import { capitalize } from '../../../shared/filters/text';
import { useFetched } from '../../../shared/hooks/useFetched';
import { Select, type SelectOption } from '../../../shared/kit/Select';
import type { TimeslotEntry } from '../../../shared/records/store';
import { useServices } from '../../../shell/services';
import { texts as allTexts } from './texts';
import { getTimeSlotFromUniqId, getUniqIdFromTimeSlot, isAvailable } from './timeslotEntry';
import { format12Hour } from './timeslotLabels';
import { fetchCateringTimeslots, fetchTimeslots } from './timeslotsApi';

interface TimeslotSelectProps {
  /** Query of the timeslot request. */
  query: Query & { fulfillment_type: 'pickup' | 'delivery' };
  type: 'catering' | 'grocery';
  dateFormat?: string;
  /**
   * Called only when a time is chosen. A change of the day clears the time without telling the
   * caller.
   */
  onChange: (option: SelectOption, entry: TimeslotEntry | undefined) => void;
  inputSize?: 'small' | 'regular';
}

/** Compact timeslot picker: one select for the day, one for the time. */
export const TimeslotSelect = observer(function TimeslotSelect(props: TimeslotSelectProps) {
  const { query, type, dateFormat = 'YYYY/MM/DD', onChange, inputSize: size = 'regular' } = props;
  const services = useServices();
  const { lang } = services;
  const [date, setDate] = useState('');
  const [time, setTime] = useState('');
  // The key spells out context, type and query, so a query object rebuilt with the same content
  // still gives the same key.
  const { value: reply } = useFetched(JSON.stringify([getContextKey(services), type, query]), () =>
    (type === 'catering' ? fetchCateringTimeslots : fetchTimeslots)(services, query),
  );
  // Until a reply arrives the list is empty, and so are both selects.
  const entries = reply?.items.filter(isAvailable) ?? [];
  const texts = allTexts.timeslotSelect;
  const fulfillmentType = capitalize(query.fulfillment_type);
  const times = entries
    .filter((entry) => entry.fulfillment_date === date)
    .map((entry) => {
      const { from_time, to_time } = entry.timeslot;
      const label = lang.templateAsString(texts.option, { from: format12Hour(from_time), to: format12Hour(to_time) });
      // The unique id serves as the option's value, because a select can only hand back a string;
      // it leads back to the entry in `onChange`.
      return { value: getUniqIdFromTimeSlot(entry), label };
    });
  return (
    <>
      <Select
        size={size}
        label={lang.templateAsString(texts.date, { fulfillmentType })}
        placeholder=" "
        options={[...new Set(entries.map((entry) => entry.fulfillment_date))].map((value) => ({
          value,
          label: apiDate(value, dateFormat),
        }))}
        value={date}
        onChange={({ target }) => {
          setDate(target.value);
          // The old time belongs to another day and wouldn't be among the new options.
          setTime('');
        }}
      />
      <Select
        size={size}
        label={lang.templateAsString(texts.time, { fulfillmentType })}
        placeholder=" "
        options={times}
        disabled={!date}
        value={time}
        onChange={({ target }) => {
          setTime(target.value);
          // A value that matches no listed time, such as that of the placeholder, is stored but
          // not reported.
          const option = times.find(({ value }) => value === target.value);
          if (option) onChange(option, getTimeSlotFromUniqId(option.value, entries));
        }}
      />
    </>
  );
});
