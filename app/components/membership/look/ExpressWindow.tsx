/*
 * Frames a membership window with the shared look, a header and a body; closing is wired to the
 * header alone, so content with its own closing button needs the callback separately.
 */
import type { ReactNode } from 'react';
import { DialogBody, DialogHeader } from '../../../shared/kit/Dialog';
import { MembershipLook } from './MembershipLook';
import './ExpressWindow.css';

interface ExpressWindowProps {
  title: string;
  onClose: () => void;
  children: ReactNode;
}

/** What the windows of the membership have in common. */
export const ExpressWindow = ({ title, onClose, children }: ExpressWindowProps) => (
  <MembershipLook>
    <DialogHeader onClose={onClose}>{title}</DialogHeader>
    <DialogBody className="express-window">{children}</DialogBody>
  </MembershipLook>
);
