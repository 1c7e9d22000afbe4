#!/bin/sh
# Installs what is missing of tools/packages.txt.
set -e
cd "$(dirname "$0")"
missing=
for package in $(cat packages.txt); do
  dpkg-query -W -f '${Status}' "$package" 2>/dev/null | grep -q 'ok installed' || missing="$missing $package"
done
[ -z "$missing" ] && exit 0
echo "installing$missing" >&2
become=
[ "$(id -u)" = 0 ] || become=sudo
$become apt-get update -q >&2
DEBIAN_FRONTEND=noninteractive $become apt-get install -y -q --no-install-recommends $missing >&2
