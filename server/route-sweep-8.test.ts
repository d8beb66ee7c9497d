/*
 * Runs the shared route sweep with 8 as its argument.
 */
import { sweepRoutes } from './sweep-routes'

sweepRoutes(8)
