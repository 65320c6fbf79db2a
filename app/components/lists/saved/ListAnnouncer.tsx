import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { LiveRegion } from '../../../shared/kit/VisuallyHidden';
import { useServices } from '../../../shell/services';

/** Says what is added or removed while the page shows. */
export const ListAnnouncer = observer(function ListAnnouncer() {
  const { notice } = useServices().list;
  const [initialNotice] = useState(notice);
  return <LiveRegion>{notice !== initialNotice && notice}</LiveRegion>;
});
