/** The handlers of a plugin. A method that the panel declares and the simulator lacks is a type error. */
export type Answers<Plugin> = {
  [Name in Exclude<keyof Plugin, 'addListener'>]: Plugin[Name] extends (
    ...values: infer Values
  ) => Promise<infer Answer>
    ? (...values: Values) => Answer | Promise<Answer>
    : never
}
