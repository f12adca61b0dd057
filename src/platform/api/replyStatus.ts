// The commerce platform may refuse in an ordinary reply. Signing in, addresses and the checkout write its status in any
// letter case. A reply without one is neither a success nor a failure.
type Reply = { status?: unknown };

export const isSuccess = ({ status }: Reply) => String(status).toLowerCase() === 'success';
export const isFailure = ({ status }: Reply) => String(status).toLowerCase() === 'failure';
