export { Link, type LinkProps } from './link'
export { Redirect, useRedirect } from './redirect'
export { type Router, usePath, useQuery, useRouteParams, useRouter } from './route-context'
