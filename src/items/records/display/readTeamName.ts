/** The club of a name such as "TeamName_241", which the back end gives to a club's own cosmetics. */
export function readTeamName(name: string): number | undefined {
  const [, id] = /TeamName_+(\d+)/i.exec(name) ?? [];
  return id === undefined ? undefined : Number(id);
}
