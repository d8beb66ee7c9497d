/*
 * Runs the shared route sweep with 6 as its argument.
 */
import { sweepRoutes } from './sweep-routes'

sweepRoutes(6)
