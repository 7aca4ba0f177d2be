import {HttpConnection} from '../../network/HttpConnection.ts';
import {postLogin} from '../LoginModel.ts';

/** The service knows the user by the identity headers that go with each request. */
export const login = () =>
  postLogin(HttpConnection.create().setRequireLogin(false).setShowState(false), 'autoLogin', {});
