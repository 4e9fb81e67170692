// The map of the app: every app-wide object under the name by which the rest reaches it. This file imports types only,
// so that any layer may use it; `app/composition.ts` creates the members.

/** One feature service a member. */
export interface Services {}

/** One object a member that builds and sends the requests of one feature. */
export interface AccessObjects {}

/** The caches. */
export interface Repositories {}

/** What makes records from the back ends' answers. */
export interface Factories {}

/** App-wide helpers with state. */
export interface Utils {}

/** Screens that other features open: a class is taken from here where an import would point upwards or sideways. */
export interface Controllers {}

export const services = {} as Services;
export const accessobjects = {} as AccessObjects;
export const repositories = {} as Repositories;
export const factories = {} as Factories;
export const utils = {} as Utils;
export const controllers = {} as Controllers;
