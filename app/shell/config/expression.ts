/**
 * Splits an expression into tokens and evaluates them by recursive descent. The nested functions
 * share one cursor, `position`: `choice` calls `comparison`, which calls `value`, which returns to
 * `choice` for parentheses. Characters that match no token are skipped.
 */
const TOKEN = /'[^']*'|"[^"]*"|\.toFixed|\d+\.\d+|[\w$]+|[<>=!]+|[?:()]/g;

const comparisons: Record<string, (left: unknown, right: unknown) => boolean> = {
  '>': (left, right) => Number(left) > Number(right),
  '<': (left, right) => Number(left) < Number(right),
  '>=': (left, right) => Number(left) >= Number(right),
  '<=': (left, right) => Number(left) <= Number(right),
  '==': (left, right) => String(left) === String(right),
  '===': (left, right) => left === right,
  '!=': (left, right) => String(left) !== String(right),
  '!==': (left, right) => left !== right,
};

/**
 * Evaluates an expression in a text placeholder: a name, a comparison, a ternary, or a number with `toFixed`. Texts
 * also come from the server, so JavaScript must not be evaluated here.
 */
export function evaluate(expression: string, values: Record<string, unknown>): unknown {
  const tokens = expression.match(TOKEN) ?? [];
  let position = 0;
  // Moves on only if the token matches; `position++ >= 0` is true for every position, so it just
  // turns the step into a result.
  const consume = (token: string) => tokens[position] === token && position++ >= 0;

  function choice(): unknown {
    const condition = comparison();
    if (!consume('?')) return condition;
    // Both branches are read whatever the condition, to move the cursor past them. With `hours` 2,
    // `hours > 1 ? 'many' : 'one'` gives "many".
    const yes = choice();
    consume(':');
    const no = choice();
    return condition ? yes : no;
  }

  function comparison(): unknown {
    const left = value();
    const compare = comparisons[tokens[position] ?? ''];
    if (!compare) return left;
    position++;
    return compare(left, value());
  }

  function value(): unknown {
    const result = consume('(') ? inParentheses() : literal(tokens[position++] ?? '');
    return consume('.toFixed') && consume('(') ? Number(result).toFixed(Number(inParentheses())) : result;
  }

  function inParentheses() {
    const result = choice();
    consume(')');
    return result;
  }

  function literal(token: string) {
    if (/^['"]/.test(token)) return token.slice(1, -1);
    if (/^\d/.test(token)) return Number(token);
    // Own properties only, so a name such as `constructor` yields undefined.
    return Object.hasOwn(values, token) ? values[token] : undefined;
  }

  return choice();
}
