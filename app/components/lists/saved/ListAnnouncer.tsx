/*
 * Renders a live region that stays empty until `notice` differs from its value at mount, so that
 * an earlier notice isn't announced when a page opens.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { LiveRegion } from '../../../shared/kit/VisuallyHidden';
import { useServices } from '../../../shell/services';

/** Announces added and removed items to screen readers. */
export const ListAnnouncer = observer(function ListAnnouncer() {
  const { notice } = useServices().list;
  const [initialNotice] = useState(notice);
  return <LiveRegion>{notice !== initialNotice && notice}</LiveRegion>;
});
