/*
 * Static page with plain links to the demo pages and the start page.
 */
import '../content/home/HomePage.css';

export function DemoTestPage() {
  return (
    <main className="home">
      <h1>React Test Page</h1>
      <a href="/__react-home">React Home</a>
      <a href="/__react-test">React Test</a>
      <a href="/">Home</a>
    </main>
  );
}
