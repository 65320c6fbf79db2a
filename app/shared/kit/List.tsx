import type { ComponentProps, ReactNode } from 'react';
import { StateLink, type StateLinkProps } from '../../shell/StateLink';
import { FontIcon, type IconClass } from './Icon';
import './List.css';

export function List({ className = '', ...list }: ComponentProps<'ul'>) {
  return <ul {...list} className={`kit-list ${className}`} />;
}

interface ListItemProps {
  children: ReactNode;
  icon?: IconClass;
  /** Content at the end of the row. */
  after?: ReactNode;
  /** Marks the current or selected entry. */
  selected?: boolean;
  disabled?: boolean;
  /** Renders the row as a button. */
  onClick?: () => void;
  /** Renders the row as a link. */
  href?: string;
  /** Renders the row as a link to a state. */
  to?: string;
  params?: StateLinkProps['params'];
}

export function ListItem(props: ListItemProps) {
  const { children, icon, after, selected, disabled, onClick, href, to, params } = props;
  const row = {
    className: 'kit-list-row',
    onClick,
    children: (
      <>
        {icon && <FontIcon className={icon} />}
        <span className="kit-list-text">{children}</span>
        {after}
      </>
    ),
  };
  const current = selected ? 'true' : undefined;
  return (
    <li data-selected={selected || undefined}>
      {to !== undefined ? (
        <StateLink {...row} to={to} params={params} aria-current={current} />
      ) : href !== undefined ? (
        <a {...row} href={href} aria-current={current}>
          {row.children}
        </a>
      ) : onClick ? (
        <button {...row} type="button" disabled={disabled} aria-pressed={selected} />
      ) : (
        <div {...row} />
      )}
    </li>
  );
}
