// What a shell keeps on its device. Not in web storage or the cache storage: the panel empties those.
const opened = new Promise<IDBDatabase>((resolve, reject) => {
  const request = indexedDB.open('simulated-device')
  request.onupgradeneeded = () => request.result.createObjectStore('files')
  request.onsuccess = () => resolve(request.result)
  request.onerror = () => reject(request.error)
})

/** Settles when the transaction has ended, so that a reload right after an answer loses nothing. */
async function transact<Result>(mode: IDBTransactionMode, work: (files: IDBObjectStore) => IDBRequest<Result>) {
  const transaction = (await opened).transaction('files', mode)
  const request = work(transaction.objectStore('files'))
  return new Promise<Result>((resolve, reject) => {
    transaction.oncomplete = () => resolve(request.result)
    transaction.onabort = () => reject(transaction.error)
  })
}

export interface Disk {
  read<Value>(name: string): Promise<Value | undefined>
  /** Undefined deletes the file. */
  write(name: string, value: unknown): Promise<unknown>
}

export const disk: Disk = {
  read: (name) => transact('readonly', (files) => files.get(name)),
  write: (name, value) => transact('readwrite', (files) => files.put(value, name)),
}
