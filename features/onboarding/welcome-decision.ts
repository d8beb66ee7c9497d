interface Names {
  firstName?: string | null
  lastName?: string | null
}

interface SignedIn {
  isNewAccount?: boolean
  /** The account in the answer to the code, which may come without its name fields. */
  loginAccount?: Names | null
  profile?: Names | null
}

/** Whether a person who has just signed in is asked for their name, and whether they may put that off. */
export function welcomeDecision({ isNewAccount, loginAccount, profile }: SignedIn) {
  const carriesNames = loginAccount?.firstName !== undefined || loginAccount?.lastName !== undefined
  const account = carriesNames ? loginAccount : profile
  const isNew = isNewAccount === true
  return { show: isNew || !account?.firstName?.trim() || !account.lastName?.trim(), canSkip: !isNew }
}
