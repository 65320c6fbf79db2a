import type { ReactNode } from 'react';
import { FontIcon } from '../../../shared/kit/Icon';
import { Tooltip } from '../../../shared/kit/Tooltip';

/** Says why a control can't be used: on hover and focus, and to a thumb. */
export const ReasonTooltip = ({ text, children }: { text: string; children: ReactNode }) => (
  <Tooltip
    disabled={!text}
    content={
      <>
        <FontIcon className="icon-warning" /> {text}
      </>
    }
  >
    {children}
  </Tooltip>
);
