#include <gtest/gtest.h>

#include <chrono>

#include "engine/net/Transport.h"

namespace kestrune {

using boost::asio::ip::tcp;

// Where IPv6 is announced but broken, one of the addresses does not answer.
TEST(Transport, AnAddressThatDoesNotAnswerLeavesTimeForTheNext) {
  boost::asio::io_context io;
  const tcp::endpoint any(boost::asio::ip::address_v4::loopback(), 0);
  tcp::acceptor good(io, any), mute(io);
  mute.open(any.protocol());
  mute.bind(any);
  // A socket with a full queue answers nobody.
  mute.listen(0);
  tcp::socket first(io);
  first.connect(mute.local_endpoint());

  const tcp::endpoint places[] = {mute.local_endpoint(), good.local_endpoint()};
  Transport transport(io);
  bool isConnected = false;
  transport.Connect(Transport::Places::create(std::begin(places), std::end(places), "", ""),
                    [&](Transport::Error error) { isConnected = !error; });
  io.run_for(std::chrono::seconds(10));
  EXPECT_TRUE(isConnected);
}

}  // namespace kestrune
