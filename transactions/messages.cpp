#include "transactions/messages.h"

_tagESTemplate ReadRefusalLine(const TrRow& reply) {
    _tagESTemplate line;
    line.first = reply.Text(tr3011::reply::name);
    line.second = reply.Text(tr3011::reply::internetNumber);
    line.third = reply.Text(tr3011::reply::refusalNumber);
    return line;
}
