#pragma once

// What the hall of the trading post and the server tell each other. Nobody else listens.
enum : int {
  TRADING_POST_REQ = 1881,
  TRADING_POST_ACK,               // TradingPostInfo
  SET_TRADING_POST_EMPLOYEE_REQ,  // SetTradingPostEmployeeReq
  SET_TRADING_POST_EMPLOYEE_ACK,  // SetTradingPostEmployeeAck
};
