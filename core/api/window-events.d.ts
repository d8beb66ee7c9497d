interface WindowEventMap {
  /** The session could not be renewed and has been ended. */
  'auth:unauthorized': CustomEvent<null>
  /** The account does not belong to the business it asked about. */
  'workspace:denied': Event
  /** The server refused a write that is not silent. */
  'api:error': CustomEvent<import('../errors/app-error').AppError>
}
