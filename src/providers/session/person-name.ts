interface StoredName {
  readonly first_name?: string;
  readonly last_name?: string;
}

/** The first two words of a full name; a single word is neither a first nor a last name. */
export function splitFullName(fullName: string): StoredName {
  const [first_name, last_name] = fullName.split(' ');
  return last_name === undefined ? {} : { first_name, last_name };
}
