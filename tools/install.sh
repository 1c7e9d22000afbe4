#!/bin/sh
# Installs the packages listed in tools/packages.txt that are missing.
set -e
cd "$(dirname "$(readlink -f "$0")")"
if ! command -v apt-get >/dev/null; then
  echo "apt-get not found. If anything is missing, install these Debian packages or their equivalents:" $(cat packages.txt) >&2
  exit 0
fi
missing=
for package in $(cat packages.txt); do
  dpkg-query -W -f '${Status}' "$package" 2>/dev/null | grep -q 'ok installed' || missing="$missing $package"
done
[ -z "$missing" ] && exit 0
echo "installing$missing" >&2
apt='env LC_ALL=C DEBIAN_FRONTEND=noninteractive apt-get -q'
[ "$(id -u)" = 0 ] || apt="sudo $apt"
# DPkg::Lock::Timeout makes `apt-get install` wait for other package managers. `apt-get update` has no such option, so
# retry it here. Ignore its other errors, because they may concern package sources that aren't needed.
until said=$($apt update 2>&1); do
  echo "$said" >&2
  case $said in *"Could not get lock"*) sleep 3 ;; *) break ;; esac
done
$apt install -y --no-install-recommends -o DPkg::Lock::Timeout=600 $missing >&2 || {
  echo "the packages can't be installed; try this as root: apt-get install --no-install-recommends$missing" >&2
  exit 1
}
