#include "transactions/busylamps.h"

#include "transactions/lines.h"
#include "transactions/TrRow.h"

_ESBLFList ReadLampLine(const TrRow& row) {
    _ESBLFList line;
    line.userKey = row.Text(tr9207::line::userKey);
    line.userId = row.Text(tr9207::line::userId);
    line.extensionDial = row.Text(tr9207::line::extensionDial);
    line.name = row.Text(tr9207::line::name);
    line.extension = row.Text(tr9207::line::extension);
    line.state = row.Text(tr9207::line::state);
    line.status = row.Text(tr9207::line::status);
    line.sharedCompanyId = row.Text(tr9207::line::sharedCompanyId);
    line.sequence = row.Number(tr9207::line::order);
    return line;
}
