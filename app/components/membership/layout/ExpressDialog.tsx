/*
 * Places a header wired to onClose and a scope for the express-window styles inside the membership
 * theme, so content passed as children gets the membership colors without further setup.
 */
import type { ReactNode } from 'react';
import { DialogBody, DialogHeader } from '../../../shared/kit/Dialog';
import { MembershipTheme } from './MembershipTheme';
import './ExpressDialog.css';

interface ExpressDialogProps {
  title: string;
  onClose: () => void;
  children: ReactNode;
}

/** Frame of all membership dialogs. */
export const ExpressDialog = ({ title, onClose, children }: ExpressDialogProps) => (
  <MembershipTheme>
    <DialogHeader onClose={onClose}>{title}</DialogHeader>
    <DialogBody className="express-window">{children}</DialogBody>
  </MembershipTheme>
);
