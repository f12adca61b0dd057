import {
  addDoc,
  arrayRemove,
  arrayUnion,
  collection,
  type CollectionReference,
  deleteDoc,
  doc,
  type DocumentReference,
  type DocumentSnapshot as PhoneSnapshot,
  getDoc,
  getDocFromServer,
  getDocs,
  getFirestore,
  onSnapshot,
  query,
  runTransaction,
  serverTimestamp,
  setDoc,
  updateDoc,
  where,
  writeBatch,
} from '@react-native-firebase/firestore';
import type {
  DatabaseCollection,
  DatabaseDocument,
  DocumentDatabase,
  DocumentSnapshot,
  Fields,
} from './documentDatabase';

function documentOf(reference: DocumentReference): DatabaseDocument {
  return {
    id: reference.id,
    path: reference.path,
    get: async (options) =>
      snapshotOf(await (options?.source === 'server' ? getDocFromServer(reference) : getDoc(reference))),
    set: (fields, options = {}) => setDoc(reference, fields, options),
    update: (fields) => updateDoc(reference, fields),
    delete: () => deleteDoc(reference),
    collection: (name) => collectionOf(collection(reference, name)),
  };
}

function snapshotOf(snapshot: PhoneSnapshot): DocumentSnapshot {
  return {
    id: snapshot.id,
    exists: snapshot.exists(),
    ref: documentOf(snapshot.ref),
    data: () => snapshot.data() as Fields | undefined,
  };
}

function collectionOf(reference: CollectionReference): DatabaseCollection {
  return {
    doc: (id) => documentOf(id === undefined ? doc(reference) : doc(reference, id)),
    add: async (fields) => documentOf(await addDoc(reference, fields)),
    get: async () => ({ docs: (await getDocs(reference)).docs.map(snapshotOf) }),
    where: (field, operator, value) => ({
      get: async () => ({
        docs: (await getDocs(query(reference, where(field, operator, value)))).docs.map(snapshotOf),
      }),
    }),
    onSnapshot: (onNext, onError) =>
      onSnapshot(reference, (snapshot) => onNext({ docs: snapshot.docs.map(snapshotOf) }), onError),
  };
}

export function phoneFirestore(): DocumentDatabase {
  const service = getFirestore();
  const referenceTo = ({ path }: DatabaseDocument) => doc(service, path);
  return {
    collection: (path) => collectionOf(collection(service, path)),
    doc: (path) => documentOf(doc(service, path)),
    batch() {
      const batch = writeBatch(service);
      return {
        set: (document, fields, options = {}) => void batch.set(referenceTo(document), fields, options),
        update: (document, fields) => void batch.update(referenceTo(document), fields),
        commit: () => batch.commit(),
      };
    },
    runTransaction: (work) =>
      runTransaction(service, (transaction) =>
        work({
          set: (document, fields, options = {}) => void transaction.set(referenceTo(document), fields, options),
          update: (document, fields) => void transaction.update(referenceTo(document), fields),
        }),
      ),
    serverTime: serverTimestamp,
    arrayUnion,
    arrayRemove,
  };
}
