/*
 * Static page with a heading and three links, to both demo routes and to the shop's start page.
 */
import { AddressLink } from '../StateLink';
import './DemoPages.css';

export function DemoTestPage() {
  return (
    <main className="demo-page">
      <h1>React Test Page</h1>
      <AddressLink href="/__react-home">React Home</AddressLink>
      <AddressLink href="/__react-test">React Test</AddressLink>
      <AddressLink href="/">Home</AddressLink>
    </main>
  );
}
