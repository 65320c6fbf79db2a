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
 * The value of an expression inside a text: a name, a comparison, a choice between two, a number with fixed decimals.
 * Texts also come from the server, so nothing else of the language may work here.
 */
export function evaluate(expression: string, values: Record<string, unknown>): unknown {
  const tokens = expression.match(TOKEN) ?? [];
  let at = 0;
  const take = (token: string) => tokens[at] === token && at++ >= 0;

  function choice(): unknown {
    const condition = comparison();
    if (!take('?')) return condition;
    const yes = choice();
    take(':');
    const no = choice();
    return condition ? yes : no;
  }

  function comparison(): unknown {
    const left = value();
    const compare = comparisons[tokens[at] ?? ''];
    if (!compare) return left;
    at++;
    return compare(left, value());
  }

  function value(): unknown {
    const result = take('(') ? inParentheses() : literal(tokens[at++] ?? '');
    return take('.toFixed') && take('(') ? Number(result).toFixed(Number(inParentheses())) : result;
  }

  function inParentheses() {
    const result = choice();
    take(')');
    return result;
  }

  function literal(token: string) {
    if (/^['"]/.test(token)) return token.slice(1, -1);
    if (/^\d/.test(token)) return Number(token);
    return Object.hasOwn(values, token) ? values[token] : undefined;
  }

  return choice();
}
