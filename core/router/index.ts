export { Link, type LinkProps } from './link'
export { type Router, usePath, useQuery, useRouteParams, useRouter } from './route-context'
