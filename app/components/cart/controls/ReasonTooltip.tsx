import type { ReactNode } from 'react';
import { FontIcon } from '../../../shared/kit/Icon';
import { Tooltip } from '../../../shared/kit/Tooltip';

/** Tooltip that explains why a control is disabled. */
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
