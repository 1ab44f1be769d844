#pragma once

#include <string>
#include <string_view>

namespace kestrune {

class Call;
class Database;

// Access tokens. A new login ends all earlier ones of the account; a renewed token leaves the old one its time, since
// other requests may still be on their way with it.
namespace tokens {

// Random, for tokens and other secrets.
std::string Make();
// Sets the call's account from the header "Authorization", or refuses the call.
void Check(Call& call, std::string_view authorization, bool mayHaveRunOut);
void EndAll(Call& call);
// Adds the member "accessToken" to the reply.
void WriteNew(Call& call);
// For replies that bring nothing else.
void AnswerWithNew(Call& call);

}  // namespace tokens
}  // namespace kestrune
