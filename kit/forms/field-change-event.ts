/** A value dressed as a browser's change event, which is what a form-state manager listens for. */
export function fieldChangeEvent<Value>(value: Value, name = '') {
  return {
    type: 'change',
    target: { value, name },
    currentTarget: { value, name },
    preventDefault() {},
    stopPropagation() {},
    nativeEvent: {},
    bubbles: false,
    cancelable: false,
    defaultPrevented: false,
    eventPhase: 0,
    isTrusted: false,
    timeStamp: Date.now(),
  }
}

export type FieldChangeEvent<Value = string | number> = ReturnType<typeof fieldChangeEvent<Value>>
