/** Many leave a blank where others set a comma, unless they write in letters. */
const ENDS = /[，。？！；,.?!;\n]+|(?<=[^\p{ASCII}]) +| +(?=[^\p{ASCII}])/u;

/** What is told one by one: nothing where it is a single clause. */
export function clausesOf(question: string): readonly string[] {
  const clauses = question
    .split(ENDS)
    .map(clause => clause.trim())
    .filter(Boolean);
  return clauses.length > 1 ? clauses : [];
}
