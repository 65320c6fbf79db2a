import type { ReactNode } from 'react';
import { WindowBody, WindowHeader } from '../../../shared/kit/Window';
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
    <WindowHeader onClose={onClose}>{title}</WindowHeader>
    <WindowBody className="express-window">{children}</WindowBody>
  </MembershipLook>
);
